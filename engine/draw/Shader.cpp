#include "engine/draw/Shader.h"

#include <epoxy/gl.h>

#include "engine/core/Error.h"

namespace engine {

static GLuint Compile(GLenum kind, const char* text) {
  const char* parts[] = {epoxy_is_desktop_gl() ? "#version 330 core\n" : "#version 300 es\nprecision highp float;\n",
                         text};
  const GLuint shader = glCreateShader(kind);
  glShaderSource(shader, 2, parts, nullptr);
  glCompileShader(shader);
  GLint ok = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &ok);
  if (!ok) {
    char log[1000] = "";
    glGetShaderInfoLog(shader, sizeof(log), nullptr, log);
    throw Error(std::string("the graphics driver refused a shader: ") + log);
  }
  return shader;
}

std::uint32_t LinkShader(const char* vertex, const char* fragment, std::initializer_list<const char*> inputs) {
  const GLuint program = glCreateProgram();
  for (const GLuint part : {Compile(GL_VERTEX_SHADER, vertex), Compile(GL_FRAGMENT_SHADER, fragment)}) {
    glAttachShader(program, part);
    glDeleteShader(part);  // lives as long as the program
  }
  GLuint place = 0;
  for (const char* input : inputs) glBindAttribLocation(program, place++, input);
  glLinkProgram(program);
  return program;
}

}  // namespace engine

/** Why the AI has no answer, in words for the user. */
export const AI_ERRORS = {
  off: 'AI 讲解暂时不可用',
  'signed-out': '请先登录',
  offline: '连不上 AI 服务，请检查网络后再试',
  refused: '这一句 AI 没法讲',
  failed: 'AI 讲解没成功，请稍后再试',
  'bad-request': '这一句太长了',
} as const;
export type AiErrorCode = keyof typeof AI_ERRORS;

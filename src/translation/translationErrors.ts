/** Tells that no translation service can be reached. Pages know the failure by this text. */
export const SERVICE_UNREACHABLE = '连不上服务（网络不通或地址不对）';

/** Names a line among those that the translator failed on, however its text is broken into rows. */
export const mtFailureKey = (text: string): string => text.replace(/\s+/g, ' ').trim();

/** What the learner reads in the place of a translation. */
export function untranslatedText(error: string): string {
  const reason = error === SERVICE_UNREACHABLE ? '连不上翻译服务，检查网络或代理' : error;
  return `中文没翻出来：${reason}`;
}

/** Why a line has no translation, as the learner reads it; null where nothing went wrong. */
export function mtFailureText(
  failures: ReadonlyMap<string, string>,
  text: string | null,
): string | null {
  const error = text === null ? undefined : failures.get(mtFailureKey(text));
  return error === undefined ? null : untranslatedText(error);
}

/** A translation service gave no answer (status 0), refused, or answered with something else. */
export class MtHttpError extends Error {
  constructor(
    message: string,
    readonly status: number,
  ) {
    super(message);
  }
}

/** The machine's own translator failed. The message is shown as it is. */
export class SystemMtError extends Error {
  override readonly name = 'SystemMtError';
}

export const unreachable = () => new MtHttpError(SERVICE_UNREACHABLE, 0);
export const badAnswer = () => new MtHttpError('服务回应的格式不对', 200);

/** The failure in words for the user. `hasKey`: the service was asked with a key of theirs. */
export function mtErrorText(error: unknown, hasKey: boolean): string {
  if (error instanceof SystemMtError) return error.message;
  if (!(error instanceof MtHttpError)) return '请求失败';
  const { status } = error;
  if (status === 0) return error.message;
  if (!hasKey && [401, 402, 403, 404].includes(status)) {
    return `翻译服务暂时不接受请求，过一阵会好（${status}）`;
  }
  if (status === 401 || status === 403) return `API Key 无效或没有权限（${status}）`;
  if (status === 402) return '账户余额不足（402）';
  if (status === 404) return '端点地址或模型名不对（404）';
  if (status === 429) return '请求太频繁或额度已用完（429）';
  return status >= 500 ? `服务暂时不可用（${status}）` : `请求失败（${status}）`;
}

import { mtFailureKey } from './failureKey';

/** Tells that no translation service can be reached. Pages know the failure by this text. */
export const SERVICE_UNREACHABLE = '连不上服务（网络不通或地址不对）';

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

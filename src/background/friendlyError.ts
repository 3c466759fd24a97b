import { messageOf } from '../outsideData/messageOf';

/** The page has outlived the application's runtime: nothing answers it any more. */
export const isStaleContextError = (error: unknown): boolean =>
  /extension context invalidated|must be loaded in a (?:browser|web) extension/i.test(
    messageOf(error),
  );

/** What to tell the learner about an error. Messages written for people are shown as they are. */
export function friendlyError(error: unknown): string {
  const message = messageOf(error);
  if (/[\u3040-\u9fff]/.test(message)) return message;
  if (isStaleContextError(error)) return '插件刚更新或重新加载过，请刷新页面';
  const isUnanswered =
    /receiving end does not exist|could not establish connection|message port closed/i;
  if (isUnanswered.test(message)) return '后台没有回应，请刷新页面后再试';
  return '出了点问题，请刷新页面后再试';
}

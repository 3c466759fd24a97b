/*
 * Holds the texts that invite somebody to sign in and picks the set that fits. `signInPromptKind`
 * returns a key of `SIGN_IN_PROMPTS`, with which a caller looks up the texts.
 */
import { type AccountStatus, isSignedIn } from './accountStatus';
import { WORKS_WITHOUT_SERVER_DAYS } from './serverOutOfReach';

/** One invitation to sign in, in the sizes that the screens need. */
export interface SignInPrompt {
  readonly button: string;
  readonly line: string;
  readonly action: string;
  readonly title: string;
  readonly body?: string;
}

export const SIGN_IN_PROMPTS = {
  new: {
    button: '登录，看读音和中文',
    line: '登录后显示读音、中文和口语点',
    action: '登录',
    title: '登录后开始使用',
  },
  returning: {
    button: '登录，收藏都还在',
    line: '新版需要登录，收藏和看到哪都还在，登录后会并进账号',
    action: '登录',
    title: '登录后开始使用',
  },
  expired: {
    button: '登录已过期，重新登录',
    line: '登录已过期，重新登录后接着用',
    action: '登录',
    title: '登录已过期',
    body: '重新登录后接着用，这台电脑上的收藏和看到哪都还在。',
  },
  unverified: {
    button: '连不上服务器，重试',
    line: `已经 ${WORKS_WITHOUT_SERVER_DAYS} 天没连上 Tessaline 的服务器，联网后自动恢复`,
    action: '重试',
    title: `已经 ${WORKS_WITHOUT_SERVER_DAYS} 天没连上服务器`,
    body: '联网后自动恢复；也可以点「重试」马上再连一次。',
  },
} as const satisfies Record<string, SignInPrompt>;

/**
 * Taken from the keys, so the states that `signInPromptKind` passes on must be spelled like them.
 */
export type SignInPromptKind = keyof typeof SIGN_IN_PROMPTS;

/** Null when nobody has to sign in. */
export function signInPromptKind(
  status: AccountStatus | null | undefined,
  hasStudyData: boolean,
): SignInPromptKind | null {
  if (isSignedIn(status)) return null;
  // These come before the question of study data: an expired sign-in gives `expired` whether or
  // not there is any. A missing status falls through to the last line.
  if (status?.state === 'expired' || status?.state === 'unverified') return status.state;
  return hasStudyData ? 'returning' : 'new';
}

/** How long a sign-in in the browser may take, from opening the provider's page. */
export const SIGN_IN_WAIT_MS = 180_000;

/** The service gives a sign-in so long, from its page to the exchange. */
export const SERVICE_WAIT_MS = 300_000;

/** Seconds before another code may be asked for. The service has such a limit of its own. */
export const CODE_WAIT_SEC = 60;
/** What is said of how long a code is good, which the service decides. */
export const CODE_HELP = '先看看垃圾邮件。验证码 1 小时内有效。';

import { NO_ACCOUNT_TEXT } from '../../../src/account/accountErrors';
import type { AccountResult } from '../../../src/account/accountReplies';
import { throwawayPassword } from '../../../src/account/authReturn';
import { accountRequests } from '../../../src/account/requests';

/** Mails a code to sign in with. An address without an account gets one, unasked. */
export async function codeOrNewAccount(
  email: string,
  request: (ask: () => Promise<AccountResult>) => Promise<AccountResult>,
): Promise<AccountResult> {
  const result = await request(() => accountRequests.sendCode({ email }));
  if (result.message !== NO_ACCOUNT_TEXT) return result;
  return request(() => accountRequests.signUp({ email, password: throwawayPassword() }));
}

/*
 * Lists the ways to sign in, with email first and the providers after it. Email moves the flow on,
 * while a provider button starts OAuth on the account store, whose state then makes the sheet show
 * the browser step. A failed provider sign-in is also read from the account, not from the flow's
 * error.
 */
import { OAUTH_LABELS, type OAuthProvider } from '../../../../src/account/signInProviders';
import { Button, useObservable } from '../../kit';
import { Alert } from '../Alert';
import type { StepProps } from './LoginSheet';
import styles from './LoginSheet.module.css';
import { ProviderIcon } from './ProviderIcon';
import { SameAccount } from './SameAccount';

const SMALL: readonly OAuthProvider[] = ['google', 'azure'];
/**
 * Through the mirror Apple loses its large button and joins this row. With all offered, the row is
 * apple, google, azure; otherwise it is google, azure.
 */
const SMALL_VIA_MIRROR: readonly OAuthProvider[] = ['apple', ...SMALL];

export function WaysToSignIn({ account, flow, providers }: StepProps) {
  const { offered, viaMirror } = providers;
  const failure = useObservable(account, ({ oauthFailed }) => oauthFailed);
  // As long as the offered providers are unknown, offered() answers true and nothing is filtered
  // out.
  const others = (viaMirror ? SMALL_VIA_MIRROR : SMALL).filter(offered);
  return (
    <>
      <SameAccount />
      <Alert text={failure} />
      <Button kind="primary" size="large" icon="mail" data-autofocus="" onClick={flow.chooseEmail}>
        用邮箱验证码登录
      </Button>
      {offered('apple') && !viaMirror && (
        <Button size="large" icon="apple" onClick={() => void account.startOAuth('apple')}>
          通过 Apple 登录
        </Button>
      )}
      {others.length > 0 && (
        <div className={styles.others}>
          <span className={styles.lead}>{viaMirror ? '中国大陆网络推荐用邮箱' : '也可以用'}</span>
          {others.map((provider) => (
            <Button
              key={provider}
              aria-label={`通过 ${OAUTH_LABELS[provider]} 登录`}
              onClick={() => void account.startOAuth(provider)}
            >
              <ProviderIcon provider={provider} />
              {OAUTH_LABELS[provider]}
            </Button>
          ))}
        </div>
      )}
    </>
  );
}

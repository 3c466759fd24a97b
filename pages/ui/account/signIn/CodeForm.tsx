/*
 * Takes the mailed code through one real input, with drawn boxes to show its digits. Typed text
 * goes to flow.type(), which filters it and hands it back as state.code for both the input and the
 * boxes. StepForm submits it and is marked incomplete until the code passes isOtpCode().
 */
import { useEffect, useRef, useState } from 'react';
import { CODE_DIGITS, isOtpCode } from '../../../../src/account/emailAndCode';
import { CODE_HELP } from '../../../../src/account/signInTimeLimits';
import { Button } from '../../kit';
import type { StepProps } from './LoginSheet';
import styles from './LoginSheet.module.css';
import { StepForm } from './StepForm';

/**
 * One index per digit, from 0 to CODE_DIGITS - 1. With "12" typed, boxes 0 and 1 are filled and
 * box 2 is marked as current; a full code marks none.
 */
const PLACES = Array.from({ length: CODE_DIGITS }, (_, place) => place);

/** Draws what is typed into the field that lies over it. */
const CodeBoxes = ({ code }: { readonly code: string }) => (
  <div aria-hidden="true" className={styles.boxes}>
    {PLACES.map((place) => (
      <span key={place} className={place === code.length ? styles.current : undefined}>
        {code[place]}
      </span>
    ))}
  </div>
);

export function CodeForm({ flow, state, onSubmit }: StepProps) {
  const [isHelpOpen, setIsHelpOpen] = useState(false);
  const field = useRef<HTMLInputElement>(null);
  const { code, countdown, busy, error, email } = state;
  // An input method goes on from what it wrote: until it is done, that stays in the field.
  const [draft, setDraft] = useState<string | null>(null);
  // The next try takes the place of a wrong code.
  useEffect(() => {
    // Selecting the whole value lets the next digit replace it. Otherwise digits added at the end
    // of a full code would be cut off, since the flow keeps only the first CODE_DIGITS.
    if (error !== null) field.current?.select();
  }, [error]);
  return (
    <>
      <p className={styles.line}>{`发到 ${email.trim()} 的 6 位数字`}</p>
      <StepForm
        state={state}
        submitLabel="确认"
        isIncomplete={!isOtpCode(code)}
        onSubmit={onSubmit}
      >
        <div className={styles.code}>
          <CodeBoxes code={code} />
          <input
            ref={field}
            aria-label="6 位验证码"
            inputMode="numeric"
            autoComplete="one-time-code"
            aria-invalid={error !== null}
            data-autofocus=""
            value={draft ?? code}
            onCompositionStart={() => setDraft(code)}
            onCompositionEnd={() => setDraft(null)}
            onChange={({ target }) => {
              // Outside a composition the draft stays null, so the field shows the filtered code:
              // typing "12a" leaves "12".
              if (draft !== null) setDraft(target.value);
              // The flow also gets the text during a composition, so the boxes keep up with the
              // draft.
              flow.type({ code: target.value });
            }}
          />
        </div>
      </StepForm>
      <div className={styles.links}>
        {countdown > 0 ? (
          <span>{`重新发送（${countdown} 秒）`}</span>
        ) : (
          <Button kind="link" isOff={busy} onClick={() => void flow.resend()}>
            重新发送
          </Button>
        )}
        <Button kind="link" onClick={flow.chooseEmail}>
          换个邮箱
        </Button>
        <Button kind="link" aria-expanded={isHelpOpen} onClick={() => setIsHelpOpen(!isHelpOpen)}>
          没收到？
        </Button>
      </div>
      {isHelpOpen && <p className={styles.help}>{CODE_HELP}</p>}
    </>
  );
}

/*
 * A switch for product mail whose position comes from the service: read once the row appears, and
 * again from the reply to each change.
 */
import { useEffect, useState } from 'react';
import { Switch } from '../../kit';
import type { AccountStore } from '../accountStore';
import { reasonOf, useOperation } from '../useOperation';
import { Row } from './Row';

export function MarketingRow({ account }: { readonly account: AccountStore }) {
  // Null until the setting has been read. The switch is off limits till then, and stays so if
  // reading fails, which is only logged.
  const [isOn, setIsOn] = useState<boolean | null>(null);
  const { isBusy, error, run } = useOperation();

  useEffect(() => {
    account
      .marketing()
      .then((reply) => {
        if (!reply.ok) throw new Error(reply.message);
        setIsOn(reply.on);
      })
      .catch((failure) => console.warn('[Tessaline] 营销邮件开关读不到：', failure));
  }, [account]);

  async function flip() {
    // Asks for the opposite, so true sends false. isOn changes only after a good reply; a refused
    // change leaves the switch where it was.
    const reply = await account.setMarketing(!isOn);
    if (!reply.ok) throw new Error(reply.message);
    setIsOn(reply.on);
  }

  const label = '接收产品更新和优惠';
  return (
    <Row error={error} label={label}>
      <Switch
        label={label}
        isOn={isOn === true}
        isOff={isOn === null || isBusy}
        onFlip={() => run(flip, (failure) => `没改成：${reasonOf(failure)}`)}
      />
    </Row>
  );
}

import { useEffect, useState } from 'react';
import { deployment } from '../../../../src/settings/deployment';
import { SettingsBlock, SettingsButtonRow, SettingsRow } from '../rows';
import { useSettingsTools } from '../settingsTools';

const warn = (problem: string) => (error: unknown) => console.warn(problem, error);

/** Ways to whoever makes the application, and what it is made of. */
export function AboutGroup() {
  const { bridge } = useSettingsTools();
  const [version, setVersion] = useState('');
  useEffect(() => {
    bridge.appVersion().then(setVersion, warn('[Tessaline] 版本号读不到：'));
  }, [bridge]);
  return (
    <>
      <SettingsBlock>
        <SettingsButtonRow
          icon="mail"
          label="反馈"
          mark="feedback"
          end="external"
          onClick={() => void bridge.feedback().catch(warn('[Tessaline] 反馈邮件打不开：'))}
        />
        <SettingsButtonRow
          icon="shield"
          label="隐私"
          mark="privacy"
          end="external"
          onClick={() => bridge.openPage(`${deployment.siteUrl}/privacy`)}
        />
        <SettingsButtonRow
          icon="file"
          label="第三方声明"
          mark="notices"
          end="chev"
          onClick={() => void bridge.openNotices().catch(warn('[Tessaline] 许可声明打不开：'))}
        />
      </SettingsBlock>
      <SettingsBlock>
        <SettingsRow icon="info" label="版本" mark="version" value={version} />
      </SettingsBlock>
    </>
  );
}

/*
 * Draws two blocks of rows: ways out to feedback, privacy and notices, then the version and the
 * update button. The version is read once for each bridge, while the update state is followed for
 * as long as the group is mounted. That state alone decides the last row's label, title, status
 * text, busy mark and what a press does.
 */
import { useEffect, useState } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import type { UpdateState } from '../../../../src/bridge/channels/app';
import { deployment } from '../../../../src/settings/serversAndAddresses';
import { followValue } from '../../../../src/state/followValue';
import { updateStatusText } from '../../updates';
import { SettingsBlock, SettingsButtonRow, SettingsRow } from '../rows';
import { useSettingsTools } from '../settingsTools';

/**
 * Takes the message first and the error later, so one helper fits `then`, `catch` and the error
 * callback of `followValue`.
 */
const warn = (problem: string) => (error: unknown) => console.warn(problem, error);

function useUpdateState(bridge: Bridge): UpdateState | null {
  const [state, setState] = useState<UpdateState | null>(null);
  // What `followValue` returns becomes the effect's cleanup, which React runs when the bridge
  // changes or the group goes away.
  useEffect(
    () =>
      followValue(
        { load: bridge.updateCurrent, watch: bridge.onUpdateState },
        setState,
        warn('[Tessaline] 更新的情况读不到：'),
      ),
    [bridge],
  );
  return state;
}

/** Ways to whoever makes the application, and what it is made of. */
export function AboutGroup() {
  const { bridge } = useSettingsTools();
  const [version, setVersion] = useState('');
  useEffect(() => {
    // A failed read is only logged, so the row keeps its empty version.
    bridge.appVersion().then(setVersion, warn('[Tessaline] 版本号读不到：'));
  }, [bridge]);
  const update = useUpdateState(bridge);
  // False while the state is still null, so the button offers a check until an update is known to
  // be ready.
  const isReady = update?.kind === 'ready';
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
        <SettingsButtonRow
          icon="update"
          label={isReady ? '重启更新' : '检查更新'}
          title={isReady ? '新版本已经下好了，重启就能用上' : '看看服务器上有没有新版本'}
          mark="update"
          value={updateStatusText(update)}
          isBusy={update?.kind === 'installing'}
          onClick={() => (isReady ? bridge.installUpdate() : bridge.checkUpdate())}
        />
      </SettingsBlock>
    </>
  );
}

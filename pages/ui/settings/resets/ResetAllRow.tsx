import { useState } from 'react';
import { ConfirmDialog } from '../../kit';
import { SettingsBlock, SettingsButtonRow, SettingsNote } from '../rows';
import { useReset } from './useReset';
import { ALL_GROUPS } from './whatResetsRestore';

export function ResetAllRow() {
  const { reset, hasFailed } = useReset(ALL_GROUPS);
  const [isAsking, setIsAsking] = useState(false);
  return (
    <SettingsBlock>
      <SettingsButtonRow
        icon="reload"
        label="恢复全部默认"
        mark="resetAll"
        end="chev"
        hasDialog
        onClick={() => setIsAsking(true)}
      />
      {hasFailed && <SettingsNote isProblem>没恢复成功，请重试</SettingsNote>}
      {isAsking && (
        <ConfirmDialog
          title="恢复全部默认？"
          confirmLabel="恢复全部默认"
          isDanger
          onCancel={() => setIsAsking(false)}
          onConfirm={async () => {
            await reset();
            setIsAsking(false);
          }}
        >
          <p>每一页的设置都回到默认值，改过的快捷键也一样。</p>
          <p>语言、账号、收藏、订阅、本机数据和 API Key 不动。</p>
        </ConfirmDialog>
      )}
    </SettingsBlock>
  );
}

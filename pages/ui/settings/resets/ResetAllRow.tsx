/*
 * Offers a reset of all settings groups, behind a question. The click on the row only opens the
 * dialog; confirming runs `reset` from `useReset` and then closes it. `hasFailed` comes from the
 * same hook and puts a note below the row.
 */
import { useState } from 'react';
import { ConfirmDialog } from '../../kit';
import { SettingsBlock, SettingsButtonRow, SettingsNote } from '../rows';
import { NOT_RESET } from '../settingsErrors';
import { useReset } from './useReset';
import { ALL_GROUPS, RESET_ALL_TEXTS } from './whatResetsRestore';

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
      {hasFailed && <SettingsNote isProblem>{NOT_RESET}</SettingsNote>}
      {isAsking && (
        <ConfirmDialog
          title="恢复全部默认？"
          confirmLabel="恢复全部默认"
          isDanger
          onCancel={() => setIsAsking(false)}
          onConfirm={async () => {
            // Failed saves are caught inside `reset`, so the dialog closes after them too, and the
            // note tells of the failure.
            await reset();
            setIsAsking(false);
          }}
        >
          {RESET_ALL_TEXTS.map((text) => (
            <p key={text}>{text}</p>
          ))}
        </ConfirmDialog>
      )}
    </SettingsBlock>
  );
}

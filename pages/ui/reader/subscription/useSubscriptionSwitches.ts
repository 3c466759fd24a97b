/*
 * Loads the stored switches of one subscription and lets them be flipped at once, before the save
 * has finished. The state carries the key it belongs to, so switches of one source are never shown
 * for another.
 */
import { useEffect, useState } from 'react';
import type { SourceSwitches } from '../../../../src/reader/subscriptionSwitches';
import { useReaderTools } from '../readerTools';

/** What the learner chose for one subscription; what was never chosen is off. */
export function useSubscriptionSwitches(sourceKey: string): {
  readonly switches: SourceSwitches;
  flip(name: keyof SourceSwitches): void;
} {
  const { reader, attempt } = useReaderTools();
  const [shown, setShown] = useState<{ sourceKey: string; switches: SourceSwitches }>();
  const switches = shown?.sourceKey === sourceKey ? shown.switches : {};
  useEffect(() => {
    // Cleared on unmount or when the key changes, so a late answer for the former source is
    // dropped.
    let isCurrent = true;
    reader.sourcePref(sourceKey).then(
      (stored) => isCurrent && setShown({ sourceKey, switches: stored }),
      (error) => console.warn('[Tessaline] 订阅的开关读不到：', error),
    );
    return () => {
      isCurrent = false;
    };
  }, [reader, sourceKey]);
  return {
    switches,
    flip(name) {
      const isOn = switches[name] !== true;
      // Merges into the newest state, so two quick flips of different switches both survive.
      const show = (isShownOn: boolean) =>
        setShown((now) => ({
          sourceKey,
          switches: { ...(now?.sourceKey === sourceKey && now.switches), [name]: isShownOn },
        }));
      async function save() {
        try {
          await reader.saveSourcePref(sourceKey, { [name]: isOn });
        } catch (error) {
          // A failed save puts the switch back, then throws again so that `attempt` receives the
          // failure too.
          show(!isOn);
          throw error;
        }
      }
      show(isOn);
      attempt(save());
    },
  };
}

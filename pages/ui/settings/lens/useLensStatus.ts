import { useEffect, useState } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import type { LensStatus } from '../../../../src/bridge/channels/lens';

/** What the system allows the lens; null while nobody knows. */
export function useLensStatus(lens: Bridge['lens']): LensStatus | null {
  const [status, setStatus] = useState<LensStatus | null>(null);
  useEffect(() => {
    const ask = () =>
      lens.status().then(setStatus, (error: unknown) => {
        console.warn('[Tessaline] 查不到权限：', error);
        setStatus(null);
      });
    void ask();
    // The learner comes back from the system's settings.
    addEventListener('focus', ask);
    return () => removeEventListener('focus', ask);
  }, [lens]);
  return status;
}

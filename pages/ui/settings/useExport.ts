import { useState } from 'react';

/** Writes a file and tells how that went: an older success never stands for a newer failure. */
export function useExport(write: () => Promise<string>) {
  const [result, setResult] = useState('');
  const [isBusy, setIsBusy] = useState(false);
  async function run() {
    setResult('');
    setIsBusy(true);
    try {
      setResult(await write());
    } catch (error) {
      console.error('[Tessaline] 没导出成：', error);
      setResult('没导出成功，再试一次');
    } finally {
      setIsBusy(false);
    }
  }
  return { result, isBusy, run: () => void run() };
}

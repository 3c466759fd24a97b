import { expect, test } from 'vitest';
import { sigNameFor } from '../../main/installerSig';
import { builderConfig } from './builderConfig';

test('an installer has the name whose signature the updater asks for', () => {
  const folders = { app: '', notices: '', sidecars: '', output: '' };
  const { nsis } = builderConfig({ ...folders, updateUrl: '' });
  // biome-ignore lint/suspicious/noTemplateCurlyInString: as it stands there
  expect(`${nsis?.artifactName?.replace('${version}', '1.2.0')}.sig`).toBe(sigNameFor('1.2.0'));
});

/*
 * Holds the installer's build settings against the name that the updater expects, and checks the
 * microphone texts for macOS.
 */
import { expect, test } from 'vitest';
import { sigNameFor } from '../../main/updates/application/installerSignature';
import { builderConfig } from './builderConfig';
import { microphoneTexts } from './microphoneTexts';

test('an installer has the name whose signature the updater asks for', () => {
  const folders = {
    app: '',
    notices: '',
    sidecars: '',
    output: '',
    macTexts: '',
    desktopEntries: '',
  };
  // The name still carries its placeholder for the version. Filled in below, it gives
  // `Tessaline-Setup-1.2.0.exe.sig`.
  const { nsis } = builderConfig({
    ...folders,
    updateUrl: '',
    microphoneText: '',
    hasCertificate: false,
  });
  // biome-ignore lint/suspicious/noTemplateCurlyInString: as it stands there
  expect(`${nsis?.artifactName?.replace('${version}', '1.2.0')}.sig`).toBe(sigNameFor('1.2.0'));
});

test('macOS asks for the microphone in every language of the interface', async () => {
  const texts = await microphoneTexts();
  expect(texts.get('en')).toBe('Shadowing needs your microphone');
  expect(texts.get('pt_BR')).toBe(texts.get('pt_PT'));
  // Counts different wordings, so both Portuguese entries add only one.
  expect(new Set(texts.values()).size).toBe(15);
});

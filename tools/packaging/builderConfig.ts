// What electron-builder is told about installers. Their names and feeds are those that the updater
// asks for.
import type { Configuration } from 'electron-builder';
import { APP_ID } from '../../main/lifecycle/appId';
import { SCHEMES } from '../../main/lifecycle/linksThatOpenTheApplication';
import { FEEDS } from '../../main/updates/application/updateServer';

/** Films, sound and subtitles that other programs may hand over. */
const OPENED = 'mp4 m4v mkv webm mov avi mp3 m4a aac flac ogg opus wav srt ass ssa vtt';

/** Else any program could run its own code as Tessaline, with its rights and its saved secrets. */
const FUSES: Configuration['electronFuses'] = {
  runAsNode: false,
  enableNodeOptionsEnvironmentVariable: false,
  enableNodeCliInspectArguments: false,
};

export interface BuilderInputs {
  /** The application as it will lie in `resources/app`. */
  readonly app: string;
  readonly notices: string;
  /** The folder of the helper programs. */
  readonly sidecars: string;
  readonly output: string;
  readonly updateUrl: string;
  /** The folder of what macOS says in other languages than English. */
  readonly macTexts: string;
  /** Why macOS is asked for the microphone. */
  readonly microphoneText: string;
  /** Whether the environment names a certificate of Apple's. */
  readonly hasCertificate: boolean;
  /** In the place of Electron's own files. */
  readonly runtime?: string;
  /** The folder of what a Linux desktop is told. */
  readonly desktopEntries: string;
}

export function builderConfig(inputs: BuilderInputs): Configuration {
  const feed = (system: keyof typeof FEEDS) => ({
    provider: 'generic' as const,
    url: `${inputs.updateUrl}/desktop/${FEEDS[system].folder}/`,
    // Without a name the updater would run installers that nobody has checked.
    publisherName: ['Tessaline'],
  });
  return {
    appId: APP_ID,
    productName: 'Tessaline',
    directories: { app: inputs.app, output: inputs.output, buildResources: 'packaging' },
    electronDist: inputs.runtime ?? null,
    ...(!inputs.runtime && { electronFuses: FUSES }),
    // Everything is in the build already.
    beforeBuild: async () => false,
    // Interface updates are signed for the host's files as they lie there, and threads load theirs.
    asar: false,
    extraResources: [
      { from: inputs.notices, to: 'THIRD_PARTY_NOTICES.md' },
      { from: inputs.sidecars, to: 'sidecars' },
    ],
    protocols: { name: 'Tessaline', schemes: SCHEMES, role: 'Viewer' },
    win: { target: { target: 'nsis', arch: 'x64' }, publish: feed('win') },
    // biome-ignore lint/suspicious/noTemplateCurlyInString: electron-builder fills it in
    nsis: { artifactName: 'Tessaline-Setup-${version}.exe' },
    mac: {
      target: [
        { target: 'dmg', arch: 'arm64' },
        { target: 'zip', arch: 'arm64' },
      ],
      publish: feed('mac'),
      // biome-ignore lint/suspicious/noTemplateCurlyInString: electron-builder fills it in
      artifactName: 'Tessaline-${version}-${arch}.${ext}',
      category: 'public.app-category.education',
      // Unsigned programs don't run on Apple's own processors. This signature names nobody.
      ...(!inputs.hasCertificate && { identity: '-' }),
      entitlements: 'packaging/entitlements.mac.plist',
      entitlementsInherit: 'packaging/entitlements.mac.plist',
      fileAssociations: { ext: OPENED.split(' '), role: 'Viewer', rank: 'Alternate' },
      extendInfo: { NSMicrophoneUsageDescription: inputs.microphoneText },
      extraResources: [
        { from: inputs.macTexts },
        { from: 'native/sign-in/build/Release/sign_in.node', to: 'native/sign_in.node' },
      ],
    },
    linux: {
      target: 'dir',
      executableName: 'tessaline',
      publish: feed('linux'),
      extraResources: [{ from: inputs.desktopEntries, to: 'desktop-entries' }],
    },
  };
}

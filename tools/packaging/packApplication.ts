/*
 * Builds the application and turns the result into what people install. A first step empties a
 * work folder under .cache and lays out there the code, a reduced package.json, notices, helper
 * programs, macOS texts and desktop entries; the paths it answers go straight into the
 * configuration for electron-builder. On Linux a second step adds a Node runtime and appends its
 * licence to the notices, so it has to follow the first. There the unpacked result ends up in a
 * tar.gz, while other systems keep the installers that electron-builder made.
 */
import {
  appendFileSync,
  chmodSync,
  cpSync,
  mkdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build as runBuilder } from 'electron-builder';
import { FEEDS } from '../../main/updates/application/updateServer';
import { build } from '../build';
import { BUILD_NOTE, forgetBuild } from '../buildNote';
import { deploymentOfBuild } from '../deployment';
import { builderConfig } from './builderConfig';
import { desktopEntries } from './desktopEntries';
import { findPackage, licenceTextsIn } from './licences';
import { writeLinuxArchive } from './linuxArchive';
import { microphoneTexts } from './microphoneTexts';
import { writeNotices } from './notices';
import { copySidecars } from './sidecars';

const root = fileURLToPath(new URL('../..', import.meta.url));
const work = join(root, '.cache/packaging');

export interface Packing {
  readonly version: string;
  /** The folder that gets what people install. */
  readonly output: string;
}

/** The application as it will be installed, without what only its developers use. */
async function layOut(version: string) {
  const app = join(work, 'app');
  // Whatever an earlier run left must go: the plain mkdirSync calls further down throw when their
  // folder already exists.
  rmSync(work, { recursive: true, force: true });
  cpSync(join(root, 'dist'), join(app, 'dist'), {
    recursive: true,
    filter: (file) => !file.endsWith('.map') && !file.endsWith(BUILD_NOTE),
  });
  // Interface updates are bound to the host's files. Two versions may share all of their code.
  writeFileSync(join(app, 'dist/main/version'), version);
  const { name, productName, description, type, main } = JSON.parse(
    readFileSync(join(root, 'package.json'), 'utf8'),
  );
  // Dependencies and scripts of the project's package.json stay out, and the version is the one
  // asked for, not the one written there.
  const facts = { name, productName, description, type, main, version, author: productName };
  writeFileSync(join(app, 'package.json'), JSON.stringify(facts, null, 2));
  const notices = join(work, 'notices.md');
  // Reads the project's own dist, since the source maps that name the packages were filtered out
  // of the copy.
  writeFileSync(notices, writeNotices(join(root, 'THIRD_PARTY_NOTICES.md'), join(root, 'dist')));
  const sidecars = join(work, 'sidecars');
  const programs = ['bin', 'lens-bin'].map((name) => join(root, 'sidecars', name));
  const missing = copySidecars(programs, sidecars);
  if (missing.length > 0) {
    console.warn(`Not in sidecars/bin/, so missing in the package: ${missing.join(', ')}. Without them it
writes down no speech, and films with AC-3 or DTS sound stay silent.`);
  }
  const microphone = await microphoneTexts();
  const macTexts = join(work, 'mac-texts');
  for (const [language, text] of microphone) {
    const folder = join(macTexts, `${language}.lproj`);
    mkdirSync(folder, { recursive: true });
    // JSON.stringify supplies the quotation marks and escapes any inside the text.
    const line = `NSMicrophoneUsageDescription = ${JSON.stringify(text)};\n`;
    writeFileSync(join(folder, 'InfoPlist.strings'), line);
  }
  const entries = join(work, 'desktop-entries');
  mkdirSync(entries);
  for (const [name, text] of Object.entries(desktopEntries(description))) {
    writeFileSync(join(entries, name), text);
  }
  const microphoneText = microphone.get('en') ?? '';
  return { app, notices, sidecars, macTexts, microphoneText, desktopEntries: entries };
}

/** In the place of Electron's files: a program that starts the application on Node. */
function layOutRuntime(notices: string): string {
  const runtime = join(work, 'runtime');
  mkdirSync(runtime);
  cpSync(join(root, 'packaging/tessaline.sh'), join(runtime, 'electron'));
  chmodSync(join(runtime, 'electron'), 0o755);
  const name = `node-${process.platform}-${process.arch}`;
  // The search climbs from the folder of `node`, so a copy nested in there wins over one in the
  // project's node_modules. On 64-bit Intel Linux the name is node-linux-x64.
  const node = findPackage(name, join(root, 'node_modules/node'));
  if (!node) throw new Error(`The package ${name} is missing`);
  cpSync(join(node, 'bin/node'), join(runtime, 'node'));
  appendFileSync(notices, `\n## Node.js\n\n${licenceTextsIn(node).join('\n\n')}\n`);
  return runtime;
}

/** Answers what was made: installers, or on Linux an archive to unpack. */
export async function packApplication({ version, output }: Packing): Promise<readonly string[]> {
  const isChromium = process.platform === 'linux';
  forgetBuild();
  // Earlier builds leave files behind that nothing asks for any more.
  rmSync(join(root, 'dist/main'), { recursive: true, force: true });
  await build({ chromium: isChromium });
  const laidOut = await layOut(version);
  const config = builderConfig({
    ...laidOut,
    output: isChromium ? work : output,
    updateUrl: deploymentOfBuild().updateUrl,
    hasCertificate: Boolean(process.env.CSC_LINK || process.env.CSC_NAME),
    runtime: isChromium ? layOutRuntime(laidOut.notices) : undefined,
  });
  const made = await runBuilder({ projectDir: root, config, publish: 'never' });
  if (isChromium) {
    const archive = join(output, `Tessaline-${version}.tar.gz`);
    writeLinuxArchive(version, join(work, 'linux-unpacked'), archive);
    return [archive];
  }
  rmSync(join(output, 'builder-debug.yml'), { force: true });
  const { latestInstaller } = FEEDS[process.platform === 'win32' ? 'win' : 'mac'];
  const installer = made.find((file) => /\.(?:exe|dmg)$/.test(file));
  // A second copy under a name without regard to this run's `made`, which is answered as the
  // builder gave it and doesn't list the copy.
  if (installer) cpSync(installer, join(output, latestInstaller));
  return made;
}

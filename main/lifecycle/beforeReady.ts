import { app, crashReporter, protocol } from 'electron';
import { DEFAULT_DEPLOYMENT, deployment } from '../../src/settings/serversAndAddresses';
import { APP_ID } from './appId';
import type { RunMode } from './runMode';

/** What the framework takes only before it is ready. */
export function prepareFramework(mode: RunMode): void {
  if (mode.inactive) {
    app.dock?.hide();
    app.commandLine.appendSwitch('use-mock-keychain');
  }
  // Without it Linux has no voices to read aloud with.
  if (process.platform === 'linux') app.commandLine.appendSwitch('enable-speech-dispatcher');
  // The installer's shortcuts carry it too: else Windows shows no notifications.
  if (!mode.dev && process.platform === 'win32') app.setAppUserModelId(APP_ID);
  if (mode.skipLogin) {
    // The placeholder account must never reach the real servers.
    const rules = ownServers().map((host) => `MAP ${host} ~NOTFOUND`);
    app.commandLine.appendSwitch('host-resolver-rules', rules.join(', '));
  }
  const privileges = {
    standard: true,
    secure: true,
    supportFetchAPI: true,
    stream: true,
    corsEnabled: true,
    // Else every start compiles the pages' scripts anew.
    codeCache: true,
  };
  protocol.registerSchemesAsPrivileged([{ scheme: 'app', privileges }]);
  crashReporter.start({ uploadToServer: false });
}

const THIS_MACHINE = /^(localhost|127\.[\d.]+|\[::1\])$/;

/** But for servers that are played on this machine. */
function ownServers(): string[] {
  const addresses = [DEFAULT_DEPLOYMENT, deployment].flatMap(Object.values);
  const hosts = addresses.flatMap((value) =>
    typeof value === 'string' ? (URL.parse(value)?.hostname ?? []) : [],
  );
  return [...new Set(hosts)].filter((host) => host !== '' && !THIS_MACHINE.test(host));
}

import type { Session } from 'electron';

const ALLOWED = new Set(['clipboard-read', 'clipboard-sanitized-write', 'fullscreen']);

const isOwnOrigin = (origin: string) => /^app:\/\/ui\/?$/.test(origin);

/** Child windows are blank pages that the application page fills. */
const isOwnFrame = (address: string | undefined, isMainFrame: boolean) =>
  address?.startsWith('app://ui/') === true || (isMainFrame && address === 'about:blank');

/** The framework grants everything unless asked not to: our pages get what they use. */
export function limitPermissions(session: Session): void {
  session.setPermissionRequestHandler((_page, permission, answer, details) => {
    const isMicrophone =
      permission === 'media' &&
      'mediaTypes' in details &&
      details.mediaTypes?.every((type) => type === 'audio') === true;
    answer(
      (isMicrophone || ALLOWED.has(permission)) &&
        isOwnFrame(details.requestingUrl, details.isMainFrame),
    );
  });
  session.setPermissionCheckHandler((_page, permission, origin, details) => {
    const isMicrophone = permission === 'media' && details.mediaType !== 'video';
    return (isMicrophone || ALLOWED.has(permission)) && isOwnOrigin(origin);
  });
}

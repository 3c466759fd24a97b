function decodeAddress(address: string): string {
  try {
    return decodeURIComponent(address);
  } catch {
    return address;
  }
}

const folderOf = (path: string) => path.replace(/[^/]*$/, '');

/** The entry of the container that an address in one of its documents names. */
export function entryAt(documentPath: string, address: string): string {
  const parts: string[] = [];
  const path = folderOf(documentPath) + decodeAddress(address.replace(/#.*$/s, ''));
  for (const part of path.split('/')) {
    if (part === '..') parts.pop();
    else if (part !== '' && part !== '.') parts.push(part);
  }
  return parts.join('/');
}

// Stands in for Node's `path` in the pages: the analyser's loader joins file names with it.
export const join = (...parts: readonly string[]) =>
  parts.join('/').replace(/([^:])\/{2,}/g, '$1/');
export default { join };

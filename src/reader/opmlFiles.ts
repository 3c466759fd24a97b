/** Files in which programs hand over what somebody subscribes to. */
export const OPML_EXTENSIONS = ['opml', 'xml'];

export const isOpmlFile = (path: string): boolean =>
  OPML_EXTENSIONS.some((extension) => path.toLowerCase().endsWith(`.${extension}`));

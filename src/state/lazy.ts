/**
 * Makes something when it is first asked for, and only once. Tables and patterns that cost time are no
 * work for an application that starts.
 */
export function lazy<T extends object>(make: () => T): () => T {
  let made: T | undefined;
  return () => {
    made ??= make();
    return made;
  };
}

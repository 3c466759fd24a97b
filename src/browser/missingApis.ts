/**
 * Answers for a member that this runtime lacks: it can be called and read further, and says where
 * it was used. Never taken for a pending result.
 */
function missingApi(path: string, dev: boolean): unknown {
  return new Proxy(() => {}, {
    get: (_target, member) =>
      typeof member === 'symbol' || member === 'then'
        ? undefined
        : missingApi(`${path}.${member}`, dev),
    apply() {
      const text = `[Tessaline] 垫片没实现 ${path}`;
      if (dev) throw new Error(text);
      console.warn(text);
    },
  });
}

function withDummies<T extends object>(target: T, path: string, dev: boolean): T {
  return new Proxy(target, {
    get: (present, member, receiver) =>
      typeof member === 'symbol' || member === 'then' || member in present
        ? Reflect.get(present, member, receiver)
        : missingApi(`${path}.${member}`, dev),
  });
}

/** Gives the object and each of its namespaces a dummy for every member that they lack. */
export function withMissingApis<T extends object>(target: T, path: string, dev: boolean): T {
  const namespaces = Object.entries(target).map(([name, namespace]) => [
    name,
    withDummies(namespace, `${path}.${name}`, dev),
  ]);
  return withDummies(Object.fromEntries(namespaces) as T, path, dev);
}

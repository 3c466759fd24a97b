/** Fails a result that takes too long, naming the step. The step itself is not cancelled. */
export function withTimeout<T>(
  result: PromiseLike<T>,
  timeoutMs: number,
  label: string,
): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(
      () => reject(new Error(`${label}超时（${timeoutMs / 1000} 秒没有结果）`)),
      timeoutMs,
    );
    Promise.resolve(result)
      .then(resolve, reject)
      .finally(() => clearTimeout(timer));
  });
}

export async function milliseconds(work: () => Promise<unknown>) {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

export function percentiles(times: number[]) {
  times.sort((one, other) => one - other);
  const at = (share: number) => `${times[Math.floor(times.length * share)]?.toFixed(1)} ms`;
  return `${at(0.5)} (95th percentile ${at(0.95)}, 99th ${at(0.99)})`;
}

const ticking = new Map<HTMLElement, () => void>();
let timer: ReturnType<typeof setInterval> | undefined;

export function everySecond(element: HTMLElement, tick: () => void) {
  tick();
  ticking.set(element, tick);
  timer ??= setInterval(() => {
    for (const [shown, each] of ticking) {
      if (shown.isConnected) each();
      else ticking.delete(shown);
    }
    if (ticking.size) return;
    clearInterval(timer);
    timer = undefined;
  }, 1000);
}

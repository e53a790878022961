const ticking = new Map<HTMLElement, () => void>();
let timer: ReturnType<typeof setInterval> | undefined;

export function everySecond(element: HTMLElement, tick: () => void) {
  tick();
  ticking.set(element, tick);
  timer ??= setInterval(() => {
    for (const [element, tick] of ticking) {
      if (element.isConnected) tick();
      else ticking.delete(element);
    }
    if (ticking.size) return;
    clearInterval(timer);
    timer = undefined;
  }, 1000);
}

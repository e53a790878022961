/** The maximum distance of a tap in CSS pixels, and its maximum duration in milliseconds. */
const MAX_DISTANCE = 8;
const MAX_DURATION_MS = 400;

export function showTaps(canvas: HTMLElement) {
  const layer = document.createElement('div');
  layer.className = 'cfx-rip';
  canvas.parentElement?.append(layer);
  const down = new Set<number>();
  let pressed: PointerEvent | undefined;
  canvas.addEventListener('pointerdown', (event) => {
    down.add(event.pointerId);
    pressed = down.size === 1 ? event : undefined;
  });
  for (const kind of ['pointerup', 'pointercancel'] as const)
    canvas.addEventListener(kind, (event) => {
      down.delete(event.pointerId);
      if (kind === 'pointerup' && pressed && isTap(pressed, event)) ring(layer, event);
      pressed = undefined;
    });
}

function isTap(from: PointerEvent, to: PointerEvent) {
  const distance = Math.hypot(to.clientX - from.clientX, to.clientY - from.clientY);
  return distance < MAX_DISTANCE && to.timeStamp - from.timeStamp < MAX_DURATION_MS;
}

function ring(layer: HTMLElement, { clientX, clientY }: PointerEvent) {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return;
  const { left, top } = layer.getBoundingClientRect();
  const mark = document.createElement('i');
  Object.assign(mark.style, { left: `${clientX - left}px`, top: `${clientY - top}px` });
  mark.addEventListener('animationend', () => mark.remove());
  layer.append(mark);
}

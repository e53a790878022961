const FAR = 70;

/** Lets the thumb push the panel's sheet out of the screen, the way it came in. */
export function pushAway(panel: HTMLElement, isOpen: () => boolean, close: () => void) {
  let from: Touch | undefined;
  let way = 0;

  panel.addEventListener('touchstart', ({ touches, target }) => {
    const isTyped = target instanceof Element && target.closest('input, textarea, select');
    from = touches.length === 1 && !isTyped && isOpen() ? touches[0] : undefined;
    way = 0;
  });
  panel.addEventListener('touchmove', ({ touches: [finger] }) => {
    if (!from || !finger) return;
    const right = finger.clientX - from.clientX;
    const down = finger.clientY - from.clientY;
    const isSideways = panel.offsetWidth < innerWidth;
    // Downwards the sheet scrolls first, and moves only from its top.
    const isFree = isSideways ? Math.abs(down) < Math.abs(right) : panel.scrollTop <= 0 && down > 0;
    if (!way && !isFree) {
      if (Math.hypot(right, down) > 10) from = undefined;
      return;
    }
    way = Math.max(0, isSideways ? right : down);
    panel.style.transition = 'none';
    panel.style.translate = isSideways ? `${way}px` : `0 ${way}px`;
  });
  const letGo = () => {
    from = undefined;
    panel.style.transition = '';
    panel.style.translate = '';
  };
  panel.addEventListener('touchend', () => {
    letGo();
    if (way > FAR) close();
  });
  panel.addEventListener('touchcancel', letGo);
}

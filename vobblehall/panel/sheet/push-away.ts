const MIN_DISTANCE = 70;

/** The upper edge, which moves the panel even if its content was scrolled. */
const HANDLE = '.ctabs';
const FIELDS = 'input, textarea, select';

export function swipeAway(panel: HTMLElement, isOpen: () => boolean, close: () => void) {
  let from: Touch | undefined;
  let height = 0;
  let isByHandle = false;
  let pushed = 0;

  const isSideways = () => panel.offsetWidth < innerWidth;
  panel.addEventListener('touchstart', ({ touches, target }) => {
    pushed = 0;
    from = undefined;
    if (touches.length !== 1 || !(target instanceof Element) || !isOpen()) return;
    height = panel.offsetHeight;
    isByHandle = target.closest(HANDLE) !== null;
    if (!target.closest(FIELDS) && !isScrolledWithin(panel, target, isSideways())) from = touches[0];
  });
  panel.addEventListener('touchmove', (event) => {
    const [finger] = event.touches;
    if (!from || !finger) return;
    const right = finger.clientX - from.clientX;
    const down = finger.clientY - from.clientY;
    // Swiping down scrolls the panel first, and moves it only from its top.
    const isFree = isSideways()
      ? Math.abs(down) < Math.abs(right)
      : (isByHandle || panel.scrollTop <= 0) && down > 0;
    if (!pushed && !isFree) {
      if (Math.hypot(right, down) > 10) from = undefined;
      return;
    }
    // Keeps the content from scrolling.
    if (isByHandle && event.cancelable) event.preventDefault();
    pushed = Math.max(0, isSideways() ? right : down);
    panel.style.transition = 'none';
    if (isSideways()) panel.style.translate = `${pushed}px`;
    else if (panel.closest('.cfull')) panel.style.translate = `0 ${pushed}px`;
    // Outside of full screen, its upper edge stays visible.
    else panel.style.height = `${height - pushed}px`;
  });
  const release = () => {
    from = undefined;
    panel.style.transition = '';
    panel.style.translate = '';
    panel.style.height = '';
  };
  panel.addEventListener('touchend', () => {
    release();
    if (pushed > MIN_DISTANCE) close();
  });
  panel.addEventListener('touchcancel', release);
}

/** Whether the finger is on something that scrolls sideways, or that can still scroll up. */
function isScrolledWithin(panel: HTMLElement, target: Element, sideways: boolean) {
  for (let part: Element | null = target; part && part !== panel; part = part.parentElement) {
    const isLonger = sideways ? part.scrollWidth > part.clientWidth : part.scrollTop > 0;
    if (isLonger && /auto|scroll/.test(getComputedStyle(part).overflow)) return true;
  }
  return false;
}

import { $ } from '../../shared/elements.ts';

/** Pixels. Smaller movements are ignored. */
const MIN_PIXELS = 8;

/** Hides the buttons in the corner while the player scrolls down, as they cover the page on small screens. */
export function stepAside() {
  const corner = $('hcbtn')?.parentElement;
  let before = scrollY;
  addEventListener(
    'scroll',
    () => {
      const isEnd = innerHeight + scrollY >= document.documentElement.scrollHeight - MIN_PIXELS;
      if (!isEnd && Math.abs(scrollY - before) < MIN_PIXELS) return;
      corner?.classList.toggle('aside', !isEnd && scrollY > before);
      before = scrollY;
    },
    { passive: true },
  );
}

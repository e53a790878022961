import { $ } from '../../shared/elements.ts';

/** Less is a finger that trembles. */
const FAR = 8;

/**
 * On small screens the buttons in the corner lie over the page. They make room for whoever scrolls on, and are back on the way
 * up and at the end of the page, which leaves them a place.
 */
export function stepAside() {
  const corner = $('hcbtn')?.parentElement;
  let before = scrollY;
  addEventListener(
    'scroll',
    () => {
      const isEnd = innerHeight + scrollY >= document.documentElement.scrollHeight - FAR;
      if (!isEnd && Math.abs(scrollY - before) < FAR) return;
      corner?.classList.toggle('aside', !isEnd && scrollY > before);
      before = scrollY;
    },
    { passive: true },
  );
}

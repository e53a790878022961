import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';

const PAGE_SIZE = 36;
/** Cards that are added per frame, so that typing in the search field stays smooth. */
const CARDS_PER_FRAME = 4;

/** A grid of cards, which grows on request. Each card is created only once. */
export function cardGrid(body: HTMLElement, cardOf: (work: CreationRecord) => HTMLElement) {
  const grid = el('div', 'works');
  const cards = new Map<CreationRecord, HTMLElement>();
  let works: CreationRecord[] = [];
  let visibleCount = PAGE_SIZE;
  /** Loads more works from the server. */
  let loadMore: (() => Promise<void>) | undefined;
  let filling = 0;
  body.append(grid);
  const more = v3Btn(
    body,
    '',
    () => {
      visibleCount += PAGE_SIZE;
      refresh();
      if (works.length < visibleCount) void loadMore?.();
    },
    'ghost',
  );

  function place(work: CreationRecord) {
    const card = cards.get(work) ?? cardOf(work);
    cards.set(work, card);
    return card;
  }

  function fill(from: number) {
    cancelAnimationFrame(filling);
    const visible = works.slice(0, visibleCount);
    for (const [index, work] of visible.slice(from, from + CARDS_PER_FRAME).entries()) {
      const card = place(work);
      const current = grid.children[from + index];
      if (current !== card) grid.insertBefore(card, current ?? null);
    }
    const next = from + CARDS_PER_FRAME;
    if (next < visible.length) filling = requestAnimationFrame(() => fill(next));
    else while (grid.children.length > visible.length) grid.lastElementChild?.remove();
  }

  function refresh() {
    fill(0);
    const left = works.length - visibleCount;
    more.hidden = left <= 0 && !loadMore;
    more.textContent = left > 0 && !loadMore ? `Show more (${left})` : 'Show more';
  }

  return {
    grid,
    /** If the new works include all of the old ones, the grid stays as long as the player has made it. */
    show(found: CreationRecord[], further?: () => Promise<void>) {
      const isMoreOfIt = works.length > 0 && works.every((work) => found.includes(work));
      if (!isMoreOfIt) visibleCount = PAGE_SIZE;
      works = found;
      loadMore = further;
      refresh();
    },
  };
}

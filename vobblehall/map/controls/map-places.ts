import { el } from '../../shared/elements.ts';

/**
 * On small maps, controls with `data-later` move to a drawer, and so do all buttons except the few with the lowest
 * `data-rank`. Features only need to add an `onmap` element.
 */
const SMALL_SCREEN = '(max-width: 700px), (max-height: 500px)';
const LOW_SCREEN = '(min-width: 501px) and (max-height: 500px)';

/** Controls that have their own place on every map, appear by themselves, or belong to something that is open. */
const FIXED_CONTROLS = '#pkrot, .chint, .cturn, .ckey, .cmore, .cmenub, .cinhand';
const CONTROLS = '.cmapw > .onmap, .cmapw > #cv3, .cmapw > #cmini';
/** The shortcuts next to the player's goal. Most maps have room for them. */
const BESIDE_GOAL = '.cghud > :not(.cgobj)';
/** Controls that belong in the drawer. Those within a row that is there already stay in that row. */
const DRAWER_CONTROLS = `.away, button[data-later], :not(.away) > [data-later], ${BESIDE_GOAL}`;

export function install() {
  const map = document.querySelector('.cmapw');
  if (!map) return;
  // The phone game has its own buttons below those of the map.
  const isApp = document.documentElement.classList.contains('cityapp');
  const [small, low] = [matchMedia(SMALL_SCREEN), matchMedia(LOW_SCREEN)];
  const drawer = el('div', 'cdrawer');
  drawer.popover = 'auto';
  const more = el('button', 'onmap cmore', '⋯');
  more.type = 'button';
  more.ariaLabel = more.title = 'More on the map';
  more.popoverTargetElement = drawer;
  map.append(more, drawer);

  function arrange() {
    const isSmall = isApp || small.matches;
    // The bar of another world has its own way back to the city, so the separate button is hidden.
    const bar = low.matches && !isApp ? null : map?.querySelector(':scope > .v5wbar');
    map?.querySelector('.cflyback')?.toggleAttribute('hidden', Boolean(bar));
    const controls = [...document.querySelectorAll<HTMLElement>(CONTROLS)].filter(
      (each) => !each.matches(FIXED_CONTROLS),
    );
    const ranked = controls.filter(({ dataset, hidden }) => dataset.rank && !hidden);
    // The building tools take the space of one button. The phone game has buttons of its own.
    const room = isApp ? 1 : (low.matches ? 1 : 3) - (map?.querySelector('.cinhand') ? 1 : 0);
    const first = ranked
      .sort((one, other) => Number(one.dataset.rank) - Number(other.dataset.rank))
      .slice(0, room);
    for (const control of controls) {
      const place = first.indexOf(control);
      control.classList.toggle('away', isSmall && place < 0 && control !== bar);
      control.style.inset = isSmall && !isApp && place >= 0 ? placeOf(place + 1) : '';
    }
  }
  /** In a column below the drawer's button, or in a row beside it if the map is low. */
  function placeOf(place: number) {
    const along = 10 + 48 * place;
    return low.matches ? `10px calc(${along}px + var(--lap)) auto auto` : `${along}px 10px auto auto`;
  }
  arrange();
  for (const size of [small, low]) size.addEventListener('change', arrange);
  new MutationObserver(arrange).observe(map, { childList: true });

  /** Controls in the drawer, with placeholders in their original position. */
  const inDrawer = new Map<Element, Comment>();
  function moveToDrawer() {
    const controls = [...(map?.querySelectorAll(DRAWER_CONTROLS) ?? [])].filter(
      (each) => !drawer.contains(each) && !(each.matches(BESIDE_GOAL) && each.checkVisibility()),
    );
    for (const control of controls) {
      const place = document.createComment('');
      control.replaceWith(place);
      drawer.append(control);
      inDrawer.set(control, place);
    }
  }
  /** Drops controls that were removed or replaced meanwhile. */
  function moveBack(control: Element, place: Comment) {
    inDrawer.delete(control);
    if (place.isConnected && drawer.contains(control)) return place.replaceWith(control);
    for (const rest of [control, place]) rest.remove();
  }
  // Features rebuild their controls frequently, also while those are in the drawer.
  const renewed = new MutationObserver(() => {
    for (const [control, place] of inDrawer)
      if (!place.isConnected || !drawer.contains(control)) moveBack(control, place);
    moveToDrawer();
  });
  drawer.addEventListener('beforetoggle', ({ newState }) => {
    renewed.disconnect();
    for (const [control, place] of inDrawer) moveBack(control, place);
    if (newState !== 'open') return;
    moveToDrawer();
    renewed.observe(map, { childList: true, subtree: true });
    // The drawer is positioned on the page, so it needs the position of its button.
    const { right, bottom } = more.getBoundingClientRect();
    drawer.style.setProperty('--from-top', `${bottom + 8}px`);
    drawer.style.setProperty('--from-right', `${innerWidth - right}px`);
  });
  // Closes after a press that leads elsewhere. Buttons that change the map may be pressed again.
  drawer.addEventListener('click', ({ target }) => {
    if (target instanceof Element && target.closest('button, #cmini') && !target.closest('[data-again]'))
      drawer.hidePopover();
  });
}

import { el } from '../../shared/elements.ts';

/**
 * Gives room to what stands on the map. What isn't needed in the moment waits in one drawer: on every map what has
 * `data-later` and the ways beside the next step, on a small one all but the few buttons with the lowest `data-rank`.
 * So does what a feature brings later: it only puts an `onmap` there.
 */
const ROOM = 3;
const SMALL = '(max-width: 500px), (max-width: 700px) and (min-height: 451px), (max-height: 500px)';
const LOW = '(min-width: 501px) and (max-height: 500px)';

/** What isn't pressed: it comes and goes by itself, or belongs to what is open. */
const PASSING = '.chint, .cturn, .ckey, .v5wbar, .cmore, .cmenub, .cinhand';
const CONTROLS = '.cmapw > .onmap, .cmapw > #cv3, .cmapw > #cmini';
/** What a row that waits only tells stays in it. */
const LATER = '.away, button[data-later], :not(.away) > [data-later], .cghud > :not(.cgobj)';

export function install() {
  const map = document.querySelector('.cmapw');
  // The phone game has a rail of its own.
  if (!map || document.documentElement.classList.contains('cityapp')) return;
  const [small, low] = [matchMedia(SMALL), matchMedia(LOW)];
  const drawer = el('div', 'cdrawer');
  drawer.popover = 'auto';
  const more = el('button', 'onmap cmore', '⋯');
  more.type = 'button';
  more.ariaLabel = more.title = 'More on the map';
  more.popoverTargetElement = drawer;
  map.append(more, drawer);

  function arrange() {
    const controls = [...document.querySelectorAll<HTMLElement>(CONTROLS)].filter(
      (each) => !each.matches(PASSING),
    );
    const ranked = controls.filter(({ dataset, hidden }) => dataset.rank && !hidden);
    const first = ranked
      .sort((one, other) => Number(one.dataset.rank) - Number(other.dataset.rank))
      .slice(0, ROOM);
    for (const control of controls) {
      const place = first.indexOf(control);
      control.classList.toggle('away', small.matches && place < 0);
      control.style.inset = small.matches && place >= 0 ? placeOf(place + 1) : '';
    }
  }
  /** One under the other, below the button of the drawer, or beside it where the map is low. */
  function placeOf(place: number) {
    const along = 10 + 48 * place;
    return low.matches ? `10px calc(${along}px + var(--lap)) auto auto` : `${along}px 10px auto auto`;
  }
  arrange();
  for (const size of [small, low]) size.addEventListener('change', arrange);
  new MutationObserver(arrange).observe(map, { childList: true });

  let putBack = () => {};
  drawer.addEventListener('beforetoggle', ({ newState }) => {
    putBack();
    if (newState !== 'open') return;
    putBack = moveInto(drawer, [...map.querySelectorAll(LATER)]);
    // It lies over the whole page, so that it has to be told where its button is.
    const { right, bottom } = more.getBoundingClientRect();
    drawer.style.setProperty('--from-top', `${bottom + 8}px`);
    drawer.style.setProperty('--from-right', `${innerWidth - right}px`);
  });
  // Whatever leads elsewhere has done its part; what changes the map may be pressed again.
  drawer.addEventListener('click', ({ target }) => {
    if (target instanceof Element && target.closest('button') && !target.closest('[data-again]'))
      drawer.hidePopover();
  });
}

/** Lends controls to the drawer, and answers with what brings them back, unless others have come in their place. */
function moveInto(drawer: Element, controls: Element[]) {
  const places = controls.map((control) => {
    const place = document.createComment('');
    control.replaceWith(place);
    drawer.append(control);
    return [place, control] as const;
  });
  return () => {
    for (const [place, control] of places.splice(0)) {
      if (place.isConnected) place.replaceWith(control);
      else control.remove();
    }
  };
}

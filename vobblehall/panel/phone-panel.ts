import { slot } from '../core/slot.ts';
import { plotTap, selectPlot } from '../map/controls/tap.ts';
import { mob7, panelRequested, tileCard, zezoDraw } from '../map/showing.ts';
import { cv } from '../map/view/camera.ts';
import { $, el } from '../shared/elements.ts';
import { settings } from '../shared/settings.ts';
import { isLatePress } from './double-press.ts';
import { dropPosition } from './scrolling/scroll-position.ts';
import { moveAside } from './sheet/move-aside.ts';
import { swipeAway } from './sheet/push-away.ts';
import { keepSelVisible, resetShownPlot } from './sheet/selected-plot.ts';

/** Whether the page has its layout for phones and tablets, as its styles decide. */
export function mobPhone() {
  const isSmall = matchMedia('(max-width: 1100px), (pointer: coarse) and (max-height: 600px)').matches;
  return isSmall || document.documentElement.classList.contains('cityapp');
}

/** Pixels that a thumb has to move up to open the panel. */
const PULL_DISTANCE = 40;

/** After pressing "Close", players look around on the map. Until they pause for this long, taps leave the panel closed. */
const QUIET_MS = 90_000;

/** Milliseconds after a touch, wheel or key in which the panel scrolls because of it. */
const SCROLL_MS = 800;

const UPRIGHT =
  '(max-width: 500px), (max-width: 700px) and (min-height: 451px), (max-width: 1100px) and (orientation: portrait)';

/** Whether the panel covers the map, and can be closed. */
export function isSheet() {
  return document.querySelector('.cgrid.cfull') ? mobPhone() : matchMedia(UPRIGHT).matches;
}

/** Whether it is closed. */
export function isPanelClosed() {
  return isSheet() && !document.querySelector('.cgrid.menuopen');
}

/** Opens the panel, if it is closed. */
export const openPanel = slot(() => {});

/** Closes the panel, so that the map is visible. */
export const closePanel = slot(() => {});

/**
 * On phones, the panel is a sheet, which is hidden beside the map in full screen, and below it otherwise. It opens when
 * the player asks for something in it, and stays until they close it.
 */
export function install() {
  const grid = document.querySelector('.cgrid');
  const map = grid?.querySelector('.cmapw');
  const panel = $('cpanel');
  if (!grid || !map || !panel) return;
  const button = el('button', 'btn cmenub', '☰ Menu');

  const isOpen = () => grid.classList.contains('menuopen');
  let quietUntil = 0;
  let isTapped = false;
  function show(open: boolean) {
    // A closed panel may have been scrolled, too.
    if (!open && isSheet()) {
      dropPosition();
      panel?.scrollTo(0, 0);
    }
    if (open === isOpen() || (open && !isSheet())) return;
    quietUntil = 0;
    grid?.classList.toggle('menuopen', open);
    setTimeout(zezoDraw, 280);
  }

  button.onclick = () => {
    show(!isOpen());
    if (!isOpen()) quietUntil = Date.now() + QUIET_MS;
  };
  map.append(button);
  openPanel.after('phone panel', () => show(true));
  panelRequested.after('phone panel', () => show(true));
  closePanel.after('phone panel', () => show(false));
  mob7.after('phone panel', (on) => {
    if (!on || !mobPhone()) return;
    show(false);
    if (matchMedia('(orientation: portrait)').matches) suggestTurning(map);
  });
  plotTap.wrap('phone panel', (inner) => (plot) => {
    isTapped = true;
    try {
      inner(plot);
    } finally {
      isTapped = false;
    }
  });
  selectPlot.after('phone panel', () => {
    resetShownPlot();
    if (isTapped && Date.now() < quietUntil) quietUntil = Date.now() + QUIET_MS;
    else if (settings().autoMenu) show(true);
  });

  let next = 0;
  const follow = () => {
    cancelAnimationFrame(next);
    if (isSheet()) moveAside(map, panel);
    else cv()?.style.removeProperty('translate');
    if (panel.getAnimations().length) next = requestAnimationFrame(follow);
  };
  new ResizeObserver(follow).observe(panel);
  // Moving the panel by thumb changes its style.
  new MutationObserver(follow).observe(panel, { attributeFilter: ['style'] });
  const inSight = () => setTimeout(() => isSheet() && keepSelVisible(isOpen()), 60);
  tileCard.after('phone panel', inSight);
  new MutationObserver(() => {
    button.textContent = isOpen() ? '✕ Close' : '☰ Menu';
    follow();
    inSight();
  }).observe(grid, { attributeFilter: ['class'] });

  swipeAway(panel, () => isSheet() && isOpen(), closePanel);
  // Scrolling opens the panel. It also scrolls by itself when it is rebuilt, so only scrolling by the player counts.
  let moved = Number.NEGATIVE_INFINITY;
  for (const kind of ['touchmove', 'wheel', 'keydown'] as const)
    panel.addEventListener(
      kind,
      ({ timeStamp }) => {
        moved = timeStamp;
      },
      { passive: true },
    );
  panel.addEventListener('scroll', ({ timeStamp }) => {
    if (panel.scrollTop > 8 && timeStamp - moved < SCROLL_MS) show(true);
  });
  // A thumb on the edge also touches the tabs below it, which browsers prefer.
  let touched = 0;
  let height = 0;
  panel.addEventListener('touchstart', ({ timeStamp, touches }) => {
    touched = timeStamp;
    height = touches[0]?.clientY ?? 0;
  });
  // The edge and the tabs can't be scrolled.
  panel.addEventListener(
    'touchmove',
    ({ touches }) => {
      if (touches[0] && height - touches[0].clientY > PULL_DISTANCE) show(true);
    },
    { passive: true },
  );
  panel.addEventListener('touchend', (event) => {
    const [finger] = event.changedTouches;
    // At the second tap on a plot, the panel's edge may have moved there.
    if (!finger || moved >= touched || isLatePress()) return;
    if (!document.elementFromPoint(finger.clientX, finger.clientY)?.matches('.ctabs')) return;
    event.preventDefault();
    show(!isOpen());
  });
  panel.addEventListener('click', ({ target }) => {
    if (!(target instanceof Element)) return;
    if (target.closest('.cq, .ctabs button')) show(true);
    else if (target.matches('.ctabs')) show(!isOpen());
  });
}

function suggestTurning(map: Element) {
  const hint = el('p', 'onmap cturn', '🔄 Turn your phone sideways for the best view');
  map.append(hint);
  setTimeout(() => hint.remove(), 4200);
}

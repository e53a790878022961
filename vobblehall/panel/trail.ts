import { closeOverlaysThen } from '../core/notices.ts';
import { backSteps } from '../core/overlays.ts';
import { updateHistory } from '../core/page/browser-history.ts';
import { curTab } from '../core/page/tabs.ts';
import { reopenCover } from '../map/frame/frame-loop.ts';
import { v5World, zezoPanel } from '../map/showing.ts';
import { ZEZO } from '../map/state.ts';
import { $ } from '../shared/elements.ts';
import { panelTabs } from './panel-tabs.ts';
import { closePanel, isPanelClosed } from './phone-panel.ts';
import { openScreen, placeBefore, returnToScreen, screenBefore } from './screens.ts';

/** The screens through which the player came to the open one. */
let trail: string[] = [];
let current: string | undefined;
/** The place that the player has left through a message, such as the hotel, and the screen that it led to. */
let origin: { enter(): void; screen?: string } | undefined;

/** The back button leads through these screens, then to the map, to the main city, and out of full screen. */
export function install() {
  zezoPanel.after('trail', () => {
    trail = trailNow();
    current = openScreen();
    // The player has opened something else since.
    if (origin?.screen && origin.screen !== (trail[0] ?? current)) origin = undefined;
    updateHistory();
  });
  screenBefore.fill('trail', () => trailNow().at(-1));
  placeBefore.fill('trail', () => {
    const { enter, screen = openScreen() } = origin ?? {};
    return screen === openScreen() && !trailNow().length ? enter : undefined;
  });
  closeOverlaysThen.wrap('trail', (inner) => (press) => {
    const reenter = reopenCover();
    if (!reenter) return inner(press);
    beginTrail();
    const enter = () => {
      origin = undefined;
      reenter();
    };
    origin = { enter };
    inner(press);
    origin = curTab === 'zezo' ? { enter, screen: openScreen() } : undefined;
  });
  backSteps.wrap('panel', (inner) => () => {
    const steps = inner();
    if (curTab !== 'zezo') return steps;
    if (!isPanelClosed()) steps.push(...trail.map((key) => () => returnToScreen(key)).reverse());
    const enter = placeBefore();
    if (enter) steps.push(enter);
    if (document.querySelector('.cgrid.menuopen')) steps.push(closePanel);
    if (ZEZO.world) steps.push(() => v5World(0));
    // The phone game has no other size.
    if (document.querySelector('html:not(.cityapp) .cgrid.cfull')) steps.push(() => $('cfsb')?.click());
    return steps;
  });
  const grid = document.querySelector('.cgrid');
  if (grid) new MutationObserver(updateHistory).observe(grid, { attributeFilter: ['class'] });
}

/** Starts a new trail. From its first screen, the back button returns to the page that the player came from. */
export function beginTrail() {
  trail = [];
  current = undefined;
}

/** The trail to the open screen, also while that is being built. */
function trailNow() {
  if (isPanelClosed()) return [];
  const key = openScreen();
  return current && current !== key ? trailTo(key, [...trail, current]) : trail;
}

/** All tabs are on one level, directly behind Home. */
function trailTo(key: string, through: string[]) {
  const before = through.indexOf(key);
  if (before >= 0) return through.slice(0, before);
  const tabs = panelTabs().map((tab) => tab.key);
  return tabs.includes(key) ? through.filter((screen) => screen === tabs[0]) : through;
}

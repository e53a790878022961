import { $ } from '../shared/elements.ts';
import { settings } from '../shared/settings.ts';
import { accountButton, paintMe } from './account/account-button.ts';
import { drawAfter, grid, whenReady } from './city.ts';
import { awaitBack } from './controls/back.ts';
import { watchSheet } from './controls/panel-sheet.ts';
import { rail } from './controls/rail.ts';
import { tabBar } from './controls/tab-bar.ts';
import { hookToast } from './feedback.ts';
import { firstZoom } from './first-zoom.ts';
import { netCheck } from './offline/network.ts';
import { enableOffline } from './offline/offline.ts';
import { eco, orient } from './screen-settings.ts';
import { stayInZezo } from './stay-in-city.ts';

/** Adds the controls of the phone game as soon as the city has started. */
export function boot() {
  const frame = grid();
  const map = frame?.querySelector<HTMLElement>('.cmapw');
  if (!frame || !map || !globalThis.__zezoApi) {
    setTimeout(boot, 150);
    return;
  }
  // An invitation opens its clan, above the city.
  const isInvited = /[?&]clan=\d/.test(location.search + location.hash);
  if (document.body.dataset.tab !== (isInvited ? 'clans' : 'zezo')) korlGo('zezo');
  // The map stays in full screen from now on.
  if (!frame.classList.contains('cfull')) $('cfsb')?.click();
  tabBar(frame);
  accountButton(map);
  rail(map);
  hookToast();
  watchSheet(frame, () => {
    paintMe();
    awaitBack();
  });
  stayInZezo();
  orient();
  if (settings().eco) eco();
  whenReady(firstZoom);
  // In browsers that block this, the game only works online.
  whenReady(() => enableOffline().catch(() => {}));
  netCheck();
  window.addEventListener('resize', () => drawAfter(120));
  drawAfter(200);
}

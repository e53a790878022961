import { slot } from '../../../core/slot.ts';
import { ZEZO } from '../../../map/state.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { ls, lss } from '../../../shared/device.ts';
import { el } from '../../../shared/elements.ts';
import { showPlotFor } from '../../land/new-land/first-land.ts';
import { collectRent } from '../coins-box.ts';
import { homePlaces } from '../home.ts';
import { roadFix } from './road-fix.ts';
import { roadPlan } from './road-plan.ts';
import { type ManagerTip, tips } from './tips.ts';

declare global {
  var __roadPlan: typeof roadPlan | undefined;
}

/** Features add further help below the tips. */
export const managerHelp = slot((_box: HTMLElement) => {});

/** Storage key: whether the box is unfolded. */
const STORAGE_KEY = 'korl-cm-open';

/** Adds the Zezo Manager, who checks the player's plots. */
export function install() {
  globalThis.__roadPlan = roadPlan;
  homePlaces.manager = showManager;
}

function showManager(part: HTMLElement) {
  if (ZEZO.world) return;
  const found = tips();
  if (!found.length) return;
  const box = el('details', 'cfold cmanager');
  const summary = el('summary', null, '🤖 Zezo Manager says');
  summary.append(el('em', null, `${found.length} ${found.length === 1 ? 'tip' : 'tips'}`));
  box.open = Number(ls(STORAGE_KEY, 0)) === 1;
  box.ontoggle = () => lss(STORAGE_KEY, box.open ? 1 : 0);
  box.append(summary, ...found.map(tipRow));
  managerHelp(box);
  part.append(box);
}

function tipRow({ icon, title, text, target, kind, act }: ManagerTip) {
  const row = el('div', 'ctip');
  const description = el('div');
  description.append(el('b', null, title), el('small', null, text));
  const buttons = el('div', 'crow');
  if (act === 'collect') v3Btn(buttons, 'Collect', collectRent, 'coin');
  if (act === 'roads') v3Btn(buttons, '🛣️ Fix it · Free', roadFix);
  if (target) v3Btn(buttons, 'Show', () => showPlotFor(target, kind), 'ghost');
  row.append(el('i', null, icon), description, buttons);
  return row;
}

import type { MeRecord } from '../../../../records/city.ts';
import { curTab } from '../../../core/page/tabs.ts';
import { applySettings, choose } from '../../../core/settings.ts';
import { worldArrived } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { openPanel } from '../../../panel/phone-panel.ts';
import { el } from '../../../shared/elements.ts';
import { settings } from '../../../shared/settings.ts';
import { isClear } from '../../../shared/uninvited.ts';
import { gameChoices } from '../../settings/game-choices.ts';
import { switchRow } from '../../settings/switches.ts';
import { homePlaces } from '../home.ts';
import { followTip, pickTip } from './tips.ts';

const FIRST_DELAY_MS = 50_000;
const INTERVAL_MS = 240_000;
const VISIBLE_MS = 14_000;

/** Adds short tips about what else to do: one on Home, and sometimes one on the map. */
export function install() {
  homePlaces.tip = (part, me) => {
    if (isWanted(me)) showCard(part, me);
  };
  setTimeout(showPill, FIRST_DELAY_MS);
  setInterval(showPill, INTERVAL_MS);
  globalThis.__zezoHint = showPill;
  worldArrived.after('hints', () => document.querySelector('.cmapw .chint')?.remove());
  gameChoices.after('hints', (box) => {
    const texts = { title: 'Hints', text: 'Short tips on what you can do next' };
    switchRow(box, { ...texts, isOn: settings().hints }, (hints) => choose({ hints }));
  });
  applySettings.after('hints', () => {
    if (!settings().hints) for (const tip of document.querySelectorAll('.chint')) tip.remove();
  });
}

/** Players in debt get no hints, as they can't use most of what these suggest. */
function isWanted(me: MeRecord | null): me is MeRecord {
  return settings().hints && me !== null && me.balance >= 0;
}

function showCard(part: HTMLElement, me: MeRecord) {
  const card = el('section', 'cbox chint');
  part.append(card);
  const fill = (step: 0 | 1) => {
    const tip = pickTip(me, step);
    if (!tip) return card.remove();
    const text = el('div');
    text.append(el('small', null, 'Tip'), el('b', null, tip.text));
    card.replaceChildren(text);
    v3Btn(card, tip.button, (button) => followTip(tip, button), 'ghost');
    const next = v3Btn(card, '›', () => fill(1), 'ghost');
    next.title = 'Next tip';
    next.ariaLabel = 'Next tip';
    if (step) next.focus();
  };
  fill(0);
}

/** Shows a tip on the map, unless it would cover something that the player is reading. */
function showPill() {
  const map = document.querySelector('.cmapw');
  const { me } = ZEZO;
  if (!map || !isWanted(me) || document.hidden || curTab !== 'zezo' || !isClear()) return;
  // On other maps, the player is already following such a tip.
  if (ZEZO.world) return;
  if (map.querySelector('.chint') || document.querySelector('.menuopen')) return;
  const tip = pickTip(me, 1);
  if (!tip) return;
  const pill = el('div', 'onmap chint');
  const go = el('button', null, `💡 ${tip.text}`);
  const close = el('button', null, '×');
  close.ariaLabel = 'Close';
  for (const button of [go, close]) button.type = 'button';
  close.onclick = () => pill.remove();
  go.onclick = () => {
    pill.remove();
    followTip(tip, go);
    if (!tip.act) openPanel();
  };
  pill.append(go, close);
  map.append(pill);
  setTimeout(() => pill.classList.add('gone'), VISIBLE_MS);
  setTimeout(() => pill.remove(), VISIBLE_MS + 400);
}

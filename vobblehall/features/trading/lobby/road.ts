import { MAX_CLAN_MEMBERS } from '../../../../records/clans/clan.ts';
import { prizeRules } from '../../../../records/contests/prizes.ts';
import { START } from '../../../../records/trading/desk.ts';
import { signIn } from '../../../core/identity/sign-in.ts';
import { go, TABS } from '../../../core/page/tabs.ts';
import { handle, isX } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import { openInCity } from '../../../panel/in-the-city.ts';
import { barOf, v3Btn } from '../../../panel/kit.ts';
import { lss } from '../../../shared/device.ts';
import { $, el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { winsAvax } from '../../../shared/real.ts';
import { D } from '../desk/account.ts';
import { PICKS } from '../picks.ts';
import { setIf } from '../set-if.ts';
import { ROAD } from './road-state.ts';

export const shareWeek = slot(() => {});

interface Step {
  title: string;
  text: string;
  done: boolean;
  button: string;
  press(): void;
  /** The section that the step needs, if it can be turned off. */
  in?: string;
}

/** The steps to the weekly prizes that are currently possible. */
function roadSteps() {
  const steps: Step[] = [
    {
      title: 'Sign in with X',
      text: 'Guests can play, but AVAX prizes need X.',
      done: isX(),
      button: 'Sign in',
      press: signIn,
    },
    {
      title: 'Lock in your predictions',
      text: "Pick up or down for this week's stocks.",
      done: PICKS.made > 0,
      button: 'Predict',
      press: () => go('play'),
      in: 'play',
    },
    {
      title: 'Open your first trade',
      text: `You get ${pts(START)} points on the Dozi Dure.`,
      done: Boolean(D.acct),
      button: 'Trade',
      press: () => go('desk'),
      in: 'desk',
    },
    {
      title: 'Join or found a clan',
      text: `Max ${MAX_CLAN_MEMBERS} traders. The best clan shares ${prizeRules.clan_bps / 100}% of the pot.`,
      done: Boolean(ROAD.clan),
      button: 'Clans',
      press: () => go('clans'),
    },
    {
      title: 'Link your wallet',
      text: 'Free signature. Needed to claim AVAX, stays private.',
      done: Boolean(ROAD.wallet),
      button: 'Link',
      press: openPrizeBox,
    },
  ];
  const canPredict = PICKS.open || PICKS.made > 0;
  return steps.filter((step) => !step.in || (TABS.has(step.in) && (step.in !== 'play' || canPredict)));
}

/** Waits, as the page first scrolls to the top of the tab. */
function openPrizeBox() {
  go('boards');
  setTimeout(() => $('prizebox')?.scrollIntoView({ behavior: 'smooth', block: 'center' }), 350);
}

export function roadUi() {
  const box = $('road');
  if (!box) return;
  const steps = roadSteps();
  const done = steps.filter((step) => step.done).length;
  const isAll = done === steps.length;
  box.hidden = !winsAvax() || (ROAD.hide && isAll);
  setIf(box, [steps, ROAD.open, handle()], () => {
    const parts: HTMLElement[] = [header(done, steps.length)];
    if (ROAD.open) parts.push(stepList(steps), footer(isAll));
    return parts;
  });
}

function header(done: number, all: number) {
  const button = el('button', 'lbfold');
  button.type = 'button';
  button.ariaExpanded = String(ROAD.open);
  const isAll = done === all;
  const line = isAll
    ? 'All set. Climb the boards and claim on Saturday.'
    : `${done} of ${all} steps done · tap to ${ROAD.open ? 'hide' : 'see what is next'}`;
  const title = isAll ? 'You are in the race for AVAX' : 'Your road to the AVAX prize';
  button.append(el('b', null, title), el('small', null, line), barOf(done, all));
  button.onclick = () => storeChoice('open', !ROAD.open);
  return button;
}

function storeChoice(choice: 'open' | 'hide', isOn: boolean) {
  ROAD[choice] = isOn;
  lss(`korl-road-${choice}`, isOn);
  roadUi();
}

function stepList(steps: Step[]) {
  const list = el('ol', 'lbsteps');
  const next = steps.find((step) => !step.done);
  steps.forEach((step, index) => {
    const { title, text, done, button, press } = step;
    const item = el('li', done ? 'done' : step === next ? 'now' : null);
    const words = el('div');
    words.append(el('b', null, title), el('small', null, text));
    item.append(el('i', null, done ? '✓' : index + 1), words);
    if (!done) v3Btn(item, button, press, step === next ? '' : 'ghost');
    list.append(item);
  });
  return list;
}

function footer(isAll: boolean) {
  const row = el('div', 'crow');
  if (handle() && shareWeek.layers.length) v3Btn(row, 'Share my week', () => shareWeek(), 'ghost');
  v3Btn(row, 'How the game works', () => openInCity('guide'), 'ghost');
  if (isAll) v3Btn(row, 'Hide this', () => storeChoice('hide', true), 'ghost');
  return row;
}

import type { EarnState, FirstStep } from '../../../../records/money/earning.ts';
import { confetti } from '../../../core/confetti.ts';
import { sfx } from '../../../core/sounds.ts';
import { coins } from '../../../panel/coins.ts';
import { barOf, v3Box, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { EARN, earnAct } from './earn-state.ts';

export function showFirstSteps(part: HTMLElement, { starter }: EarnState) {
  const open = starter.filter(({ claimed }) => !claimed);
  if (!open.length) return;
  const paid = starter.length - open.length;
  const box = v3Box(part, '🏁 Starter route');
  const left = open.reduce((sum, { reward }) => sum + reward, 0);
  const list = el('ol', 'csteps');
  list.append(...starter.map(stepRow));
  box.append(
    el('small', null, `${paid} / ${starter.length} done`),
    barOf(paid, starter.length),
    el('p', null, `Finish each step for a reward. ${coins(left)} still to earn.`),
    list,
  );
}

function stepRow({ code, n, name, hint, reward, done, claimed }: FirstStep) {
  const row = el('li', claimed ? 'got' : null);
  const text = el('div');
  text.append(el('b', null, name), el('small', null, hint));
  row.append(el('i', null, claimed ? '✓' : n), text);
  if (!done || claimed) row.append(el('em', null, `+${pts(reward)}`));
  else v3Btn(row, `Claim +${pts(reward)}`, (button) => claim(code, button), 'coin');
  return row;
}

async function claim(code: string, button: HTMLButtonElement) {
  sfx('cash');
  const onSuccess = ({ reward }: { reward: number }) => {
    // Marks the step now, as the next answer takes a moment.
    const step = EARN.d?.starter.find((step) => step.code === code);
    if (step) step.claimed = true;
    refreshScreen('earn');
    return `🏁 +${pts(reward)} coins`;
  };
  if (await earnAct('empire_starter_claim', { p_step: code }, onSuccess, button)) confetti();
}

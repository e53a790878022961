import {
  broughtByShift,
  type JobOffer,
  paysToHire,
  shiftRules,
  wagesFor,
} from '../../../../records/leisure/jobs.ts';
import { confetti } from '../../../core/confetti.ts';
import type { Plot } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { saveForm } from '../../../map/sync/forms.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { coins } from '../../../panel/coins.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { ask, askNumber } from '../../../shared/ask.ts';
import { isFixed, isInDebt, rentOf, rentShare } from '../../land/building-rules.ts';
import { refreshCard } from '../../land/card.ts';
import { offerAt, readBoard } from './board.ts';

export async function workAt({ x, y, wage }: JobOffer, button: HTMLButtonElement) {
  const order = { p_x: x, p_y: y, p_wage: wage };
  const isDone = await zezoAct('empire_work', order, `💼 Shift done: +${coins(wage)}`, button);
  if (isDone) confetti();
  await changed({ x, y });
}

async function changed(shop: Plot) {
  await readBoard(true).catch(() => {});
  refreshScreen('jobs');
  refreshCard(shop);
}

/** Asks for the wage in one of the player's shops. While a shop is for sale, the player can only stop hiring. */
export async function hire({ x, y }: Plot) {
  if (isFixed({ x, y })) return stopHiring({ x, y });
  // The wage depends on the rent, and players in debt get none.
  if (isInDebt()) return offerAt({ x, y }) ? stopHiring({ x, y }) : refuse('in_debt');
  const board = await readBoard().catch((failure) => void refuse(failure));
  if (!board) return;
  const rent = rentOf({ x, y });
  const { least, usual, most } = wagesFor(rent);
  const offer = offerAt({ x, y });
  if (!paysToHire(rent, rentShare({ x, y }))) return offer ? stopHiring({ x, y }) : refuse('wage_high');
  const brings = Math.round(broughtByShift(rent) * rentShare({ x, y }));
  const gain = `A worked shift brings you about ${coins(brings)}: ${100 * shiftRules.rent}% more rent for ${shiftRules.hours} hours.`;
  const range =
    least === most ? `A shop this small pays ${coins(least)}` : `Between ${coins(least)} and ${coins(most)}`;
  const wage = await askNumber({
    title: 'Wage per shift',
    text: `${gain} ${range}${offer ? '; an empty field stops hiring' : ''}.`,
    value: Math.min(most, Math.max(least, offer?.wage ?? usual)),
    least: offer ? 0 : least,
    most,
    ...(offer && { empty: 0 }),
    yes: offer ? 'Change' : 'Hire',
  });
  if (wage === null) return;
  const wageNow = async () => {
    await readBoard(true);
    return { wage: offerAt({ x, y })?.wage ?? 0 };
  };
  const saving = {
    form: { before: { wage: offer?.wage ?? 0 }, here: { wage } },
    id: `${x},${y}`,
    read: wageNow,
    args: (chosen: { wage: number }) => ({ p_x: x, p_y: y, p_wage: chosen.wage || null }),
    words: ['wage'] as const,
  };
  const success = (saved: { wage: number }) =>
    saved.wage ? `💼 Hiring for ${coins(saved.wage)} per shift` : 'Stopped hiring';
  if (await saveForm('empire_wage_set', saving, success)) await changed({ x, y });
}

async function stopHiring(shop: Plot) {
  if (!(await ask({ title: 'Stop hiring?', yes: 'Stop hiring', no: 'Keep it' }))) return;
  const order = { p_x: shop.x, p_y: shop.y, p_wage: null };
  if (await zezoAct('empire_wage_set', order, 'Stopped hiring')) await changed(shop);
}

/** The jobs that shops offer, and what the player does about them. */
import { type JobOffer, shiftRules, type WorkDay, wagesFor } from '../../../../records/leisure/jobs.ts';
import { rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { forgetWithPlayer, noAnswer, readerOf } from '../../../core/last-answer.ts';
import { verified } from '../../../core/player.ts';
import type { Plot } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { coins } from '../../../panel/coins.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { askNumber } from '../../../shared/ask.ts';
import { fmtClock } from '../../../shared/format.ts';
import { nextTime } from '../../../shared/next-time.ts';

export interface JobBoard {
  offers: JobOffer[];
  /** None for guests. */
  today: WorkDay | null;
}

export const BOARD = noAnswer<JobBoard>();

export const readBoard = readerOf(
  BOARD,
  async () => {
    const [offers, today] = await Promise.all([
      rpc('empire_jobs'),
      verified() ? rpc('empire_jobs_me') : null,
    ]);
    return { offers, today };
  },
  15_000,
);

export function install() {
  forgetWithPlayer('jobs', BOARD);
}

export function offerAt({ x, y }: Plot) {
  return BOARD.d?.offers.find((offer) => offer.x === x && offer.y === y);
}

/** From when on the player can work there, as far as it isn't now. */
export function waitsUntil({ next }: JobOffer) {
  const { left = 1, rests_until = null } = BOARD.d?.today ?? {};
  if (!left) return nextTime();
  const latest = [next, rests_until].filter((time) => time !== null).sort();
  const last = latest.at(-1);
  return last ? fmtClock(last) : '';
}

export async function workAt({ x, y, wage }: JobOffer, button: HTMLButtonElement) {
  const order = { p_x: x, p_y: y, p_wage: wage };
  const isDone = await zezoAct('empire_work', order, `💼 Shift done: +${coins(wage)}`, button);
  if (isDone) confetti();
  await changed();
}

async function changed() {
  await readBoard(true).catch(() => {});
  refreshScreen('jobs');
}

/** Asks what a shift pays in one of the player's shops. */
export async function hire({ x, y }: Plot) {
  const rent = await rpc('empire_rate', { px: x, py: y }).catch((error) => void refuse(error));
  if (rent === undefined) return;
  const { least, usual, most } = wagesFor(rent);
  const offer = offerAt({ x, y });
  const gain = `A worked shift brings this shop ${100 * shiftRules.rent}% more rent for ${shiftRules.hours} hours.`;
  const wage = await askNumber({
    title: 'Wage per shift',
    text: `${gain} Between ${coins(least)} and ${coins(most)}${offer ? '; an empty field stops hiring' : ''}.`,
    value: Math.min(most, Math.max(least, offer?.wage ?? usual)),
    least: offer ? 0 : least,
    most,
    ...(offer && { empty: 0 }),
    yes: offer ? 'Change' : 'Hire',
  });
  if (wage === null) return;
  const said = wage ? `💼 Hiring for ${coins(wage)} per shift` : 'Stopped hiring';
  if (await zezoAct('empire_wage_set', { p_x: x, p_y: y, p_wage: wage || null }, said)) await changed();
}

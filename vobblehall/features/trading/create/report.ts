/*
 * Adds a button for reporting a company, asks for confirmation and shows the result in the status
 * line of the surrounding box. The box must already contain that line when a report is sent, as
 * nothing is created for it here.
 */
import { DAYS_TO_COUNT } from '../../../../records/players/invites.ts';
import { type Company, LIMITS } from '../../../../records/trading/create.ts';
import { once } from '../../../core/backend.ts';
import { errText } from '../../../core/errors.ts';
import { verified } from '../../../core/player.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { say } from '../../../shared/elements.ts';

/** Guests can't report spam. */
export function reportButton(box: HTMLElement, { id }: Company) {
  if (!verified()) return;
  v3Btn(box, 'Report this company', () => report(box, id), 'ghost');
}

async function report(box: HTMLElement, p_id: number) {
  const title = 'Report this company as spam or a scam?';
  if (!(await ask({ title, yes: 'Report' }))) return;
  // Looked up after the question is answered, because the box may have been redrawn while the
  // dialog was open.
  const message = box.querySelector<HTMLElement>('[role=status]');
  try {
    const { counts } = await once('ipo_report', { p_id });
    const later = `Your reports count once you have played on ${DAYS_TO_COUNT} days.`;
    say(message, `Thanks, reported. ${counts ? `${LIMITS.reports} reports hide a company.` : later}`, 'up');
  } catch (error) {
    say(message, errText(error), 'dn');
  }
}

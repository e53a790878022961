/*
 * Makes the vote button of a meme and sends the vote. `voteButton` takes its state from the
 * player's name and `MX.votes`; a click runs `vote`, which sends the vote, reads the market again
 * and has `showMarket` redraw it.
 */
import { DAYS_TO_COUNT } from '../../../../records/players/invites.ts';
import type { Meme } from '../../../../records/trading/memes.ts';
import { once } from '../../../core/backend.ts';
import { errText } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { handle, verified } from '../../../core/player.ts';
import { el } from '../../../shared/elements.ts';
import { needName } from '../need-name.ts';
import { player } from '../who-plays.ts';
import { MX, readMarket, showMarket } from './state.ts';

/** Votes are final, as players could move the price by withdrawing and repeating them. */
export function voteButton(meme: Meme) {
  const isOwn = meme.handle === handle();
  const isDone = MX.votes.has(meme.meme_id);
  const button = el('button', 'btn sm ghost', isOwn ? 'Yours' : isDone ? '👍 Voted' : '👍 Vote');
  button.type = 'button';
  button.disabled = isOwn || isDone;
  if (!isOwn) button.ariaLabel = `${isDone ? 'Voted' : 'Vote'} for ${meme.ticker}`;
  button.onclick = () => vote(meme, button);
  return button;
}

async function vote({ meme_id, ticker }: Meme, button: HTMLButtonElement) {
  if (!needName()) return;
  // Blocks a second click while the vote is on its way. Only a failure enables this button again.
  button.disabled = true;
  try {
    const { counts } = await once('mx_vote', { ...player(), p_meme: meme_id });
    const needed = verified() ? 'have played' : 'have made an account and played';
    toast(
      counts
        ? `👍 Your vote makes shares of ${ticker} worth more.`
        : `👍 Thanks! Your votes count once you ${needed} on ${DAYS_TO_COUNT} days.`,
    );
    // The vote has already been accepted here, so a failed reload must not be reported as a failed
    // vote.
    await readMarket().catch(() => {});
    // Comes after the reload, which replaces the whole set. This also marks the vote as done if
    // the reload failed.
    MX.votes.add(meme_id);
    showMarket();
  } catch (error) {
    toast(errText(error));
    button.disabled = false;
  }
}

import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import { DAYS_TO_COUNT } from '../../../../../records/players/invites.ts';
import { get, once } from '../../../../core/backend.ts';
import { errText, textOf } from '../../../../core/errors.ts';
import { toast } from '../../../../core/message.ts';
import { TABS, visit } from '../../../../core/page/tabs.ts';
import { handle } from '../../../../core/player.ts';
import { askText } from '../../../../shared/ask.ts';
import type { Use } from '../../kit/maker.ts';
import { CRW } from '../../state.ts';

const MAX_LENGTH = 8;
/** New players may be accounts of the meme's creator. */
export const VOTES_COUNT = `Votes of players who have been here on ${DAYS_TO_COUNT} days make them worth more.`;

/** Offers shares of a meme to other players, if the trading games are open. */
export const inTheMemeMarket: Use = {
  text: '📈 Sell its shares',
  title: 'List it on the Dovi Vezuzuzi',
  fits: ({ creator }) => TABS.has('memes') && `@${creator}` === handle(),
  async press(work, button) {
    button.disabled = true;
    try {
      const id = (await listed(work)) ?? (await list(work));
      if (id !== undefined) {
        CRW.close?.();
        visit(`#memes?m=${id}`);
      }
    } catch (error) {
      toast(errText(error));
    }
    button.disabled = false;
  },
};

async function listed({ id }: CreationRecord) {
  const [meme] = await get<{ meme_id: number }[]>(`mx_market?select=meme_id&work=eq.${id}`);
  return meme?.meme_id;
}

/** Asks for another ticker if the first one is refused. */
async function list(work: CreationRecord, value = tickerFor(work)): Promise<number | undefined> {
  const p_ticker = await askText({
    title: 'Which ticker does your meme get?',
    text: `Others buy its shares with their Dozi Dure points. ${VOTES_COUNT}`,
    value,
    maxLength: MAX_LENGTH,
    yes: 'List it',
  });
  if (p_ticker === null) return;
  try {
    const { id } = await once('mx_list', { p_work: work.id, p_ticker });
    toast(`📈 ${p_ticker.toUpperCase()} is listed.`);
    return id;
  } catch (error) {
    if (!/ticker/.test(textOf(error))) throw error;
    toast(errText(error));
    return list(work, p_ticker);
  }
}

function tickerFor({ name }: CreationRecord) {
  const letters = name.replace(/^[^a-z]+|[^a-z\d]/gi, '');
  return letters.slice(0, MAX_LENGTH).toUpperCase();
}

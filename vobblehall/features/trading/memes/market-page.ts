/*
 * Builds the meme market's page and redraws it when its data changes. On the first visit,
 * `showPage` builds the elements, then `load` reads the market into `MX` and calls `showMarket`,
 * whose hook from `install` draws the cards, ticket and side panel. Later visits find `mxgrid` and
 * redraw from `MX` without reading. `install` must therefore run before the page is shown, or
 * nothing would be drawn.
 */
import { MAX_MEME_POINTS } from '../../../../records/trading/memes.ts';
import { pts } from '../../../shared/format.ts';
import '../../../../page/look/trading/memes.css';
import { ERR } from '../../../core/errors.ts';
import { curTab } from '../../../core/page/tabs.ts';
import { verified } from '../../../core/player.ts';
import { showInCity } from '../../../panel/in-the-city.ts';
import { showFailure, v3Btn } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { startWork } from '../../creations/centre/opening.ts';
import { bcOpen } from '../../creations/centre/window.ts';
import { memeMaker } from '../../creations/makers/pictures/maker.ts';
import { mxLoad } from '../tab-calls.ts';
import { drawSide, sidePanel } from './bags.ts';
import { drawGrid, grid } from './grid.ts';
import { MX, readMarket, showMarket } from './state.ts';
import { drawTicket, showTicket, ticket } from './ticket.ts';

const ABOUT = `Every meme that players list here is a vobble. More votes means a higher price. Without new ones it falls again. Buy shares with your Dozi Dure points early and sell when the meme goes viral. Max ${pts(MAX_MEME_POINTS)} points per meme, and not in your own memes.`;

export function install() {
  Object.assign(ERR, {
    meme_gone: 'Its maker has taken this meme back.',
    own_vote: 'That one is yours. Others vote for it.',
  });
  mxLoad.after('meme market', () => $('mxgrid') && load());
  showMarket.after('meme market', () => {
    if (curTab !== 'memes' || !MX.loaded) return;
    drawGrid();
    // `send` in the ticket calls `showMarket` again after clearing this flag, so a redraw skipped
    // here is made up for.
    if (!MX.isSending) drawTicket();
    drawSide();
  });
}

export async function showPage() {
  // `#memes?m=12` gives `12`. Without a `?`, the result is null and the earlier selection stays.
  const linked = new URLSearchParams(location.hash.split('?')[1]).get('m');
  // Set before `load`, because reading the market also fetches the row of the selected meme, even
  // if it is neither popular nor new.
  if (linked) MX.sel = linked;
  if ($('mxgrid')) showMarket();
  else {
    build();
    await load();
  }
  if (linked) showTicket();
}

function build() {
  const market = el('div', 'mxpage');
  const side = el('div');
  side.append(ticket(), sidePanel(), corner());
  market.append(grid(), side);
  // The section may already contain its explanation.
  $('memes')?.prepend(el('h2', null, 'Dovi Vezuzuzi'), el('p', 'blead', ABOUT));
  $('memes')?.append(market);
}

function corner() {
  const box = el('section', 'cbox rich');
  const text = 'Make a meme, save it, and list it here from My creations. Then everybody can buy its shares.';
  box.append(el('h3', null, 'Community corner'), el('p', null, text));
  v3Btn(box, 'Make a meme', () => showInCity(makeMeme), 'ghost');
  return box;
}

/** Opens the maker above the player's works, where memes can be listed. Guests are asked to sign in there. */
async function makeMeme() {
  await bcOpen('make');
  if (verified()) await startWork(memeMaker);
}

async function load() {
  // Handles only a failed read; an error while drawing isn't mistaken for one. A read that was
  // overtaken by a newer request also counts as success, and `showMarket` then draws what `MX`
  // holds.
  const isRead = await readMarket().then(
    () => true,
    () => false,
  );
  if (isRead) return showMarket();
  const cards = $('mxgrid');
  // Removes the old cards or an earlier failure message, so that repeated failures don't pile up.
  cards?.replaceChildren();
  if (cards) showFailure(cards, "The Dovi Vezuzuzi can't be reached right now.", load);
}

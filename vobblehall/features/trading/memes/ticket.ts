import { XP } from '../../../../records/players/experience.ts';
import { percent } from '../../../../records/text.ts';
import { APPROVING_VOTES, MEME_PRICE, type Meme } from '../../../../records/trading/memes.ts';
import { errText } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { handle } from '../../../core/player.ts';
import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { $, el, say } from '../../../shared/elements.ts';
import { numberIn, reportInvalidNumber, setText } from '../../../shared/number-input.ts';
import { localNumbers } from '../../../shared/numbers.ts';
import { gameAddress } from '../../../shared/sharing.ts';
import { VOTES_COUNT } from '../../creations/makers/pictures/listing.ts';
import { shareLink } from '../../markets/marketplace/sharing.ts';
import { numberField } from '../desk/ticket/fields.ts';
import { needName } from '../need-name.ts';
import { WIN_LIMIT_TEXT } from '../points.ts';
import { showAndScroll } from '../say-in-sight.ts';
import { aboutMeme, cashFacts, maxPoints } from './about-meme.ts';
import { sendTrade } from './sending.ts';
import { chosenMeme, MX, mxBag, showMarket } from './state.ts';

/** Pixels. In narrower windows, the ticket is below the cards. */
const NARROW = 980;

const actions = { buy: 'Buy', sell: 'Sell' };
const hints = {
  buy: {
    about: 'Points',
    example: 'Points, e.g. 1000',
    missing: 'How many points do you want to spend?',
  },
  sell: {
    about: '% of your shares',
    example: '% of your shares, e.g. 100',
    missing: 'How much of your shares do you want to sell?',
  },
};

export function ticket() {
  const panel = el('section', 'cbox');
  panel.id = 'mxticket';
  return panel;
}

export function chooseMeme({ meme_id }: Pick<Meme, 'meme_id'>, act = MX.act) {
  Object.assign(MX, { sel: String(meme_id), act });
  drawTicket();
  showTicket();
}

export function showTicket() {
  if (innerWidth < NARROW) $('mxticket')?.scrollIntoView({ behavior: 'smooth', block: 'center' });
}

export function drawTicket() {
  const panel = $('mxticket');
  const meme = chosenMeme();
  if (!panel) return;
  // Keeps the player's input, focus and messages when prices change.
  const [oldField, status] = [$<HTMLInputElement>('mxamt'), $('mxmsg')];
  const isTyping = oldField === document.activeElement;
  const content = `${meme?.meme_id} ${MX.act}`;
  const isSame = panel.dataset.shown === content;
  panel.dataset.shown = content;
  panel.replaceChildren();
  if (meme) {
    const field = fill(panel, meme, isSame ? status : null);
    if (isSame && oldField) field.value = oldField.value;
    if (isTyping) field.focus();
    if (meme.handle === handle()) offerSharing(panel, meme);
    return;
  }
  const text = 'Pick a meme on the left to buy or sell shares. You pay with your Dozi Dure cash.';
  panel.append(el('h3', null, 'Trade a meme'), el('p', null, text), cashFacts());
}

/** Makers can't buy shares in their own memes, but can ask for votes. */
function offerSharing(panel: HTMLElement, meme: Meme) {
  const text = `${VOTES_COUNT} With ${APPROVING_VOTES} votes from players it is approved for the gallery, which brings you ${XP.approvedMeme} XP.`;
  panel.append(el('p', null, text));
  const url = `${gameAddress()}#memes?m=${meme.meme_id}`;
  const post = `Vote for my meme ${meme.ticker} on the Dovi Vezuzuzi`;
  const link = { title: meme.ticker, text: post, url };
  v3Btn(panel, 'Ask friends for votes', () => shareLink(link, '🔗 Link copied. Share it anywhere.'));
}

function fill(panel: HTMLElement, meme: Meme, status: HTMLElement | null) {
  const { act } = MX;
  const entries = Object.entries(actions) as [typeof act, string][];
  const action = choiceOf('What to do', entries, act, (chosen) => {
    MX.act = chosen;
    drawTicket();
  });
  action.dataset.act = act;
  const amount = numberField('mxamt', () => {}, { empty: 0 });
  amount.about.remove();
  amount.input.ariaLabel = hints[act].about;
  amount.input.placeholder = hints[act].example;
  const quick = el('div', 'mxquick');
  for (const [text, number] of quickAmounts(meme)) {
    const fillIn = () => {
      setText(amount.input, localNumbers(number.toLocaleString('en-US')));
    };
    v3Btn(quick, text, fillIn, 'ghost');
  }
  panel.append(...aboutMeme(meme), action, amount.row, quick);
  v3Btn(panel, `${actions[act]} ${meme.ticker}`, (button) => send(meme, button));
  const message = status ?? el('p');
  message.id = 'mxmsg';
  message.role = 'status';
  panel.append(
    message,
    el(
      'small',
      null,
      `Selling costs ${percent(MEME_PRICE.vote)} of what the shares are worth. ${WIN_LIMIT_TEXT}`,
    ),
  );
  return amount.input;
}

function quickAmounts(meme: Meme): [text: string, number: number][] {
  if (MX.act === 'sell') return [25, 50, 100].map((part) => [`${part}%`, part]);
  return [
    ['500', 500],
    ['1k', 1000],
    ['5k', 5000],
    ['Max', maxPoints(meme)],
  ];
}

async function send(meme: Meme, button: HTMLButtonElement) {
  const { act } = MX;
  const field = $<HTMLInputElement>('mxamt');
  if (!field || !needName($('mxmsg')) || reportInvalidNumber(field)) return;
  const amount = numberIn(field);
  if (!amount) return showAndScroll($('mxmsg'), hints[act].missing, 'dn');
  if (act === 'sell' && !mxBag(meme)) return showAndScroll($('mxmsg'), errText('no_position'), 'dn');
  MX.isSending = true;
  button.disabled = true;
  const line = $('mxmsg');
  say(line, 'Sending order…');
  let result = '';
  await sendTrade(meme, act, amount, (text, classes) => {
    result = text;
    if (classes === 'up') field.value = '';
    showAndScroll(line, text, classes);
  });
  MX.isSending = false;
  showMarket();
  // The ticket has no status line if no meme is selected.
  if (!line?.isConnected) toast(result);
  button.disabled = false;
}

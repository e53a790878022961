import { PIXELS } from '../../../../../records/creations/art.ts';
import { NAME } from '../../../../../records/creations/creation.ts';
import { mintFee, type NftUse, studioRules } from '../../../../../records/furnishing/nft-studio.ts';
import { toast } from '../../../../core/message.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { inKorl } from '../../../../panel/korl-price.ts';
import { openScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { numberInput, reportInvalidNumber } from '../../../../shared/number-input.ts';
import { pictureOf } from '../../../creations/makers/pixels/board.ts';
import { NFTS, openTab, studioChanged } from '../state.ts';
import { USES } from '../uses.ts';
import { changeDraft, drawingOf, endDraft, GROUND, isBlank, nftDraft } from './draft.ts';

/** The side of the small picture for rooms, gardens and lists, in pixels. */
const THUMBNAIL_SIDE = 64;

export function showDetails(body: HTMLElement) {
  const draft = nftDraft();
  const box = v3Box(body, 'Details');
  const name = el('input');
  written(box, name, draft.name, `Name (${NAME.least}-${NAME.most} characters)`, NAME.most);
  name.oninput = () => changeDraft({ name: name.value });
  const about = el('textarea');
  about.rows = 2;
  written(box, about, draft.about, 'About (optional, no links)', studioRules.about);
  about.oninput = () => changeDraft({ about: about.value });

  const use = el('select');
  for (const [value, { title }] of Object.entries(USES))
    use.append(new Option(title, value, false, value === draft.use));
  use.onchange = () => changeDraft({ use: use.value as NftUse });
  labelled(box, 'Type', use);

  const fee = el('small');
  const showFee = () => {
    fee.textContent = `Mint fee ${inKorl(mintFee(nftDraft().supply))} 🔥`;
  };
  const count = (text: string) => {
    changeDraft({ supply: Number(text) || 1 });
    showFee();
  };
  const supply = numberInput(draft.supply, count, { most: studioRules.editions });
  labelled(box, 'Editions', supply).append(fee);
  showFee();
  v3Btn(box, '💾 Save draft', save);
  box.append(el('small', null, 'Saving is free. You pay the fee when you mint it.'));
}

/** Adds a text field that is named by its placeholder. */
function written(
  box: HTMLElement,
  input: HTMLInputElement | HTMLTextAreaElement,
  value: string,
  placeholder: string,
  maxLength: number,
) {
  Object.assign(input, { value, placeholder, ariaLabel: placeholder, maxLength, autocomplete: 'off' });
  const field = el('div', 'cfield');
  field.append(input);
  box.append(field);
}

function labelled(box: HTMLElement, label: string, input: HTMLElement) {
  const field = el('label', 'cfield');
  field.append(el('span', null, label), input);
  box.append(field);
  return field;
}

async function save(button: HTMLButtonElement) {
  if (reportInvalidNumber(button.closest('.cbox'))) return;
  const draft = nftDraft();
  const { mode, use, supply, img, thumb } = draft;
  const name = draft.name.trim();
  if (name.length < NAME.least) return toast('Give your NFT a name.');
  const isImage = mode === 'image';
  if (!isImage && isBlank(draft)) return toast('Draw something first.');
  if (isImage && !(img && thumb)) return toast('Choose an image first.');
  const work = {
    p_name: name,
    p_about: draft.about.trim() || null,
    p_kind: mode,
    p_data: isImage ? (img ?? '') : drawingOf(draft),
    p_thumb: isImage ? (thumb ?? '') : smallDrawing(),
    p_supply: supply,
    p_use: use,
  };
  const success = () => {
    // Cleared at once, as players who leave now would otherwise find the draft, and save it again.
    endDraft();
    return '💾 Saved. Mint it in My NFTs.';
  };
  if (!(await zezoAct('empire_nft_create2', work, success, button))) return;
  studioChanged();
  // Players who have opened another screen in the meantime stay there.
  if (NFTS.tab !== 'create' || NFTS.view !== null) return;
  if (openScreen() === 'nft') openTab('mine');
  else NFTS.tab = 'mine';
}

/** Pictures for rooms and gardens have no background, and are moved down to stand on the ground. */
function smallDrawing() {
  const { px, pal, use } = nftDraft();
  if (use === 'art') return pictureOf(px, THUMBNAIL_SIDE, pal);
  const emptyRows = Math.floor((/0*$/.exec(px)?.[0].length ?? 0) / PIXELS);
  const lowered = GROUND.repeat(PIXELS * emptyRows) + px.slice(0, px.length - PIXELS * emptyRows);
  return pictureOf(lowered, THUMBNAIL_SIDE, ['#00000000', ...pal.slice(1)]);
}

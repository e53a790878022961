import { DAY } from '../../../../records/time.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import '../../../../page/look/leisure/food.css';
import '../../../../page/look/leisure/everyday.css';
import { newPetAdds, type OwnPet, type PetKind, petRules } from '../../../../records/leisure/pets.ts';
import { cachedReader, clearOnPlayerChange, createAnswerCache } from '../../../core/answer-cache.ts';
import { get, rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { barOf, v3Btn, v3Head } from '../../../panel/kit.ts';
import { inKorl } from '../../../panel/korl-price.ts';
import { refreshScreen, showScreen } from '../../../panel/screens.ts';
import { fillWhenLoaded } from '../../../panel/updatable-parts.ts';
import { askChoice, askText } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { ago } from '../../../shared/format.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { confirmPayment } from '../../land/new-land/paying.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';
import { fHave, foodToEat, isFoodKnown, loadFood } from '../food.ts';
import { reloadSoon } from '../streets/street-data.ts';
import { readAfterTaps, syncAfterTaps } from '../taps.ts';

const OWN = createAnswerCache<OwnPet[]>();
const readOwn = cachedReader(OWN, () => readAfterTaps(() => rpc('empire_pets_me')), 15_000);
let kinds: PetKind[] = [];

export function screen(body: HTMLElement) {
  v3Head(body, '🐾 Pets', 'Adopt a pet that walks with you');
  if (!verified()) return showSignInPrompt(body, 'They all want to go home with somebody. Sign in first.');
  const place = el('div', 'ceveryday');
  body.append(place);
  const source = {
    now: () => kinds.length > 0 && isFoodKnown() && OWN.d,
    read: () => Promise.all([readOwn(), readKinds(), loadFood()]),
    failure: 'The pet shop does not open.',
  };
  fillWhenLoaded(place, source, fill, () => refreshScreen('pets'));
}

export function install() {
  clearOnPlayerChange('pets', OWN);
  syncAfterTaps.after('pets', () => {
    OWN.at = 0;
  });
}

async function readKinds() {
  if (!kinds.length) kinds = await get<PetKind[]>('empire_pet_cat?select=*&order=sort');
}

function changed() {
  OWN.at = 0;
  reloadSoon();
  refreshScreen('pets');
}

function fill(place: HTMLElement, own: OwnPet[]) {
  place.append(el('p', 'cnote', ABOUT), el('h4', 'cqh', 'Your pets'), ...own.map(petCard));
  if (!own.length) place.append(el('p', 'cnone', 'No pets yet. Adopt one below.'));
  place.append(el('h4', 'cqh', 'Pet shop'));
  const shop = el('div', 'cgoods');
  shop.append(...kinds.map((kind) => kindTile(kind, own)));
  place.append(shop);
}

const ABOUT = `Your active pet walks next to you through the city. Feed it any food at least every ${petRules.fedForDays} days and it adds its bonus to your rent. Up to ${petRules.most} pets; trade them with other players.`;

function petCard(pet: OwnPet) {
  const { icon, name, active, fed_at } = pet;
  const card = el('section', 'cbox cpet');
  const words = el('div');
  const title = el('b');
  const called = el('span', null, name);
  called.translate = kinds.some((kind) => kind.name === name);
  title.append(called, active ? ' · walking with you' : '');
  const wantsFood = mealBonus(pet) > 0;
  const left = 1 - (cityNow() - Date.parse(fed_at)) / (petRules.fedForDays * DAY);
  words.append(
    title,
    el('span', wantsFood ? 'dn' : 'up', moodOf(pet)),
    barOf(left),
    el('small', null, `Fed ${ago(fed_at)}`),
  );
  const row = el('div', 'crow');
  const hasFood = foodToEat().length > 0;
  if (hasFood) v3Btn(row, '🥕 Feed', (button) => feed(pet, button), wantsFood ? undefined : 'ghost');
  else v3Btn(row, '🧺 Get food', () => showScreen('hall2'), wantsFood ? undefined : 'ghost');
  if (!active) v3Btn(row, '🐾 Walk', (button) => walk(pet, button), 'ghost');
  v3Btn(row, '✏️ Name', () => rename(pet), 'ghost');
  card.append(el('span', active ? 'cpic walks' : 'cpic', icon), words, row);
  return card;
}

/** The rent bonus of feeding a pet. Only hungry pets that are out walking add something. */
export function mealBonus({ active, happy, bonus }: OwnPet) {
  return active && !happy ? bonus : 0;
}

function moodOf({ active, happy, bonus }: OwnPet) {
  if (!active) return '😊 Sleeps at home';
  return happy ? `😊 Happy · ${rentBonusText(bonus)}` : `😿 Hungry · feed it to get ${rentBonusText(bonus)}`;
}

function rentBonusText(share: number) {
  return `+${Math.round(100 * share)}% rent`;
}

async function feed({ id, name }: OwnPet, button: HTMLButtonElement) {
  const choices = foodToEat().map((food) => ({
    value: food.code,
    title: `${food.icon} ${food.name}`,
    text: `${fHave(food.code)} left`,
  }));
  const [only] = choices;
  const food =
    choices.length > 1 ? await askChoice({ title: `What does ${name} get?` }, choices) : only?.value;
  if (!food) return;
  const isFed = await zezoAct('empire_pet_feed', { p_id: id, p_food: food }, `😋 ${name} loved it!`, button);
  if (!isFed) return;
  await loadFood(true).catch(() => {});
  changed();
}

async function walk({ id, name }: OwnPet, button: HTMLButtonElement) {
  const order = { p_id: id, p_name: '', p_active: true };
  if (await zezoAct('empire_pet_set', order, `🐾 ${name} walks with you now`, button)) changed();
}

async function rename({ id, name }: OwnPet) {
  const chosen = await askText({ title: 'Name your pet', value: name, maxLength: petRules.longestName });
  if (!chosen) return;
  if (await zezoAct('empire_pet_set', { p_id: id, p_name: chosen, p_active: false }, '🐾 Renamed')) changed();
}

/** The rent bonus of another pet. Zero for players without rent. */
export function petBonus(kind: PetKind, own: OwnPet[]) {
  const walking = own.find(({ active }) => active);
  return ZEZO.me?.rent ? newPetAdds(kind, walking) : 0;
}

function kindTile(kind: PetKind, own: OwnPet[]) {
  const { icon, name, coins: price, korl, about } = kind;
  const tile = el('button', 'cq');
  tile.type = 'button';
  const adds = petBonus(kind, own);
  tile.append(el('span', 'cpic', icon), el('b', null, name), el('small', null, about));
  if (adds) tile.append(el('small', null, rentBonusText(adds)));
  tile.append(el('strong', 'gold', price ? coins(price) : inKorl(korl ?? 0)));
  tile.onclick = () => void adopt(kind);
  disableFor(tile, own.length >= petRules.most && 'max_pets');
  return tile;
}

async function adopt({ code, icon, name, coins: price, about }: PetKind) {
  const welcome = `${icon} Welcome home, ${name}!`;
  const title = `Adopt a ${name}`;
  if (!price) {
    await korlPay('pet', { code }, null, welcome, title);
    return changed();
  }
  const question = { title: `${title} for ${coins(price)}?`, text: about, yes: 'Adopt' };
  if (!(await confirmPayment(price, question))) return;
  if (!(await zezoAct('empire_pet_buy', { p_code: code }, welcome))) return;
  confetti();
  changed();
}

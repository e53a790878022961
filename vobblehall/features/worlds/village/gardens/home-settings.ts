/*
 * Asks for a home's name and then its price, and saves both together. Cancelling either question
 * ends it before anything is saved. The form gets the settings from before and the typed ones,
 * along with a way to read the saved ones again. Afterwards, all homes are reloaded.
 */
import { PROPERTY_PRICES } from '../../../../../records/markets/property.ts';
import { korlSale } from '../../../../../records/wallet/payments.ts';
import { VSZ } from '../../../../../records/worlds/village/layout.ts';
import type { VillageHome } from '../../../../../records/worlds/village/village.ts';
import { ZEZO } from '../../../../map/state.ts';
import { saveForm } from '../../../../map/sync/forms.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { askNumber, askText } from '../../../../shared/ask.ts';
import { fairPrices } from '../../../money/fair-prices.ts';
import { ownHomes, vLoad } from '../state.ts';

type Settings = Pick<VillageHome, 'name' | 'ask'>;

/** Asks for the name of the player's home, and for its price for other players. */
export async function nameOrSell(home: VillageHome, button: HTMLButtonElement) {
  const name = await askText({
    title: 'Name your home (empty = none):',
    value: home.name ?? '',
    placeholder: VSZ[home.size],
    maxLength: 40,
  });
  // Null means that the player cancelled. An empty text goes on, and becomes null below to remove
  // the name.
  if (name === null) return;
  // Homes with a deed are sold by it.
  const ask = home.deed ? home.ask : await askPrice(home);
  // Only undefined is a cancellation. Null goes on, as it takes the home off the market.
  if (ask === undefined) return;
  // Only a new offer needs a wallet: changing a price from 500 to 600 passes, and so does ending
  // the sale. The strict comparison lets a player through whose data isn't loaded.
  if (ask && !home.ask && ZEZO.me?.wallet === null) return refuse('no_wallet');
  await change(home, { name: name || null, ask }, button);
}

/** Returns null if the home isn't for sale, and undefined if the player cancels. */
async function askPrice(home: VillageHome) {
  // The farm is shared by all homes, so the warning is only for a player who sells their last one.
  const farm = ownHomes().length > 1 ? '' : ' Your farm closes until you have another home here.';
  const range = await fairPrices('home', home.id);
  // `least` comes after the spread range to override it with the higher of both limits: 100 and
  // 250 give 250. An empty answer counts as 0, which the last line turns into null.
  const ask = await askNumber({
    title: 'Sale price in $KORL for other players (empty = not for sale):',
    text: `You get ${korlSale.seller}%: ${korlSale.treasury}% goes to the treasury, ${korlSale.burned}% is burned. What grows there goes along.${farm}`,
    ...(home.ask && { value: home.ask }),
    ...range,
    least: Math.max(PROPERTY_PRICES.korl, range.least),
    empty: 0,
    yes: 'Save',
  });
  return ask === null ? undefined : ask || null;
}

async function change(home: VillageHome, typed: Settings, button: HTMLButtonElement) {
  const form = { before: settingsOf(home), here: typed };
  // Reads the home from a fresh load. If it isn't in there any more, the settings of the given one
  // are used.
  const read = async () => settingsOf((await vLoad(true)).find(({ id }) => id === home.id) ?? home);
  const args = ({ name, ask }: Settings) => ({ p_home: home.id, p_name: name, p_ask: ask });
  const success = (saved: Settings) => {
    // Updated at once, as the next change is based on it.
    Object.assign(home, saved);
    return '🏡 Saved';
  };
  const saving = { form, id: home.id, read, args, words: ['name', 'ask'] as const };
  await saveForm('empire_vhome_set', saving, success, button);
  // Also runs when saving has been refused without an error. A failure here doesn't matter to the
  // saved settings.
  await vLoad(true).catch(() => {});
}

function settingsOf({ name, ask }: VillageHome): Settings {
  return { name, ask };
}

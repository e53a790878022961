/*
 * Puts three ways into a home's inside: a button on a home's plot card, one among the storage
 * links, and a menu entry. The card button opens the home on that tile at once. The other two go
 * through openOwnHome, which picks among the player's finished homes or tells them what to do when
 * there is none. A tile with a building job doesn't count as a finished home in any of them.
 */
import type { PlotTile } from '../../../records/city.ts';
import { homeN } from '../../../records/furnishing/home.ts';
import { toast } from '../../core/message.ts';
import { whenCalled } from '../../core/parts.ts';
import { bqAt, bqLeft } from '../../map/plots/building-jobs.ts';
import { v3Mine } from '../../map/plots/identity.ts';
import { cgGo } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { v3Btn } from '../../panel/kit.ts';
import { entryActions } from '../../panel/menu/menu.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { waitForCity } from '../../panel/where-pressed.ts';
import { askChoice } from '../../shared/ask.ts';
import { itemOf } from '../land/building-rules.ts';
import { addToCard, buttonRow, chooseBuilding } from '../land/card.ts';
import { lotPicture } from '../land/lot-picture.ts';
import { showPlotFor } from '../land/new-land/first-land.ts';
import { minutesLeft } from '../land/time-left.ts';
import { storageLinks } from '../markets/storage/parts.ts';

const openHome = whenCalled(() => import('./open-home.ts'), 'openHome');

export function install() {
  Object.assign(CERR, {
    not_home: 'Only homes have an inside you can furnish.',
    bad_floor: 'Pick one of the floors.',
    bad_layout: "Something in the room doesn't fit. Move it and try again.",
    room_changed:
      'Something that stood here was sold, or stands elsewhere by now. Save again to keep what you see here.',
  });
  addToCard('homes inside', (card, tile) => {
    // Ownership isn't checked, so the button doesn't depend on whose home this is.
    if (!isHome(tile) || bqAt(tile)) return;
    v3Btn(buttonRow(card), '🏠 Look inside', () => openHome(tile.x, tile.y), 'ghost');
  });
  storageLinks.after('homes', (row) => {
    if (ownHomes().length) v3Btn(row, '🛋️ Furnish my home', openOwnHome, 'ghost');
  });
  CG_IT.homes = {
    icon: '🛋️',
    title: 'My home',
    subtitle: 'Furnish it, hang art and let others look inside',
    words: 'furniture room inside interior sofa bed decorate house',
    groups: { build: 130, me: 180 },
    picture: 'penthouse',
  };
  entryActions.homes = () => {
    void openOwnHome();
    return true;
  };
}

function isHome({ item }: PlotTile) {
  return Boolean(item && itemOf(item).kind === 'home');
}

/** Sorted by size, largest first. */
function ownHomes() {
  const homes = Object.values(ZEZO.map).filter((tile) => v3Mine(tile) && isHome(tile) && !bqAt(tile));
  // With sizes 4 and 6, the comparison gives 6 - 4 = 2, which is positive and puts the 6 first.
  return homes.sort((one, other) => homeN(other.item) - homeN(one.item));
}

async function openOwnHome() {
  // An empty list may only mean that the city hasn't loaded, so this waits and then reads the
  // homes again. If the wait gives nothing, it stops without a message.
  if (!ownHomes().length && !(await waitForCity())) return;
  const homes = ownHomes();
  if (!homes.length) {
    // The fallbacks run from the most specific to the most general: a home still being built, then
    // a house at the lake, then the advice to build one.
    const site = Object.values(ZEZO.map).find((tile) => v3Mine(tile) && isHome(tile) && bqAt(tile));
    if (site?.job) {
      toast(`Your ${itemOf(site.item ?? '').name} opens in ${minutesLeft(bqLeft(site.job))}.`);
      return showPlotFor(site);
    }
    if (ZEZO.me?.built_on?.includes('lake')) {
      toast('You furnish your house at Korl Lakes where it stands.');
      return cgGo('lakehouse');
    }
    toast('Build a home first. A tent will do.');
    return chooseBuilding();
  }
  const choices = homes.map((home) => ({
    value: home,
    title: itemOf(home.item ?? '').name,
    text: `Plot ${home.x}, ${home.y} · ${homeN(home.item)}×${homeN(home.item)}`,
    picture: lotPicture(home),
  }));
  // A single home opens without a question. Closing the question gives no home, so nothing opens.
  const home = homes.length > 1 ? await askChoice({ title: 'Which home?' }, choices) : homes[0];
  if (home) openHome(home.x, home.y);
}

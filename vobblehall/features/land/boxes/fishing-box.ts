import { isCanal, zoneXY } from '../../../../records/plots.ts';
import { verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import { tileCard } from '../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { placeChecker } from '../../../panel/where-pressed.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { $, el } from '../../../shared/elements.ts';
import { buttonRow } from '../card.ts';

export type FishingSpot = 'beach' | 'deep' | 'island' | 'lake';

const CATCH: Record<FishingSpot, string> = {
  deep: '🚤 Deep sea: tuna, swordfish and lobster',
  lake: '🏞️ Quiet water: sardines, cod, sometimes salmon',
  beach: '🏖️ From the beach: sardines, mackerel, cod, sometimes salmon',
  island: '🌴 Off the island: sardines, mackerel, cod, sometimes salmon',
};

/** The time of the player's next cast, and whether they own a fishing boat. */
export const readAngler = slot(async (): Promise<{ nextCast?: string | null; hasBoat: boolean }> => {
  throw new Error('The fishing feature is not installed');
});

export const fishGo = slot((_spot: FishingSpot) => {});

/** Returns where players can fish from a plot. Features with more water wrap it. */
export const fishSpotAt = slot((x: number, y: number): FishingSpot | null => {
  if (ZEZO.world) return null;
  if (isCanal(x, y)) return 'lake';
  const zone = zoneXY(x, y);
  if (zone === 'sea') return x <= 65 ? 'beach' : 'deep';
  return zone === 'lake' && Math.hypot(x - 11, (y - 11) * 1.05) < 3.8 ? 'lake' : null;
});

/** Why the player can't fish there now. Stored outside of the card, which is rebuilt whenever a picture arrives. */
let refusal: { plot: Plot; text: string; needsBoat: boolean } | undefined;

/** Adds a button for the fishing game to the cards of water. */
export function install() {
  tileCard.after('fishing', () => {
    const card = $('ctile');
    const plot = ZEZO.sel;
    const spot = plot && fishSpotAt(plot.x, plot.y);
    if (!card || !spot || !V3P.fish || card.querySelector('.cfish')) return;
    const box = el('div', 'cfish');
    // Makes fishing the main button, as it is free and everything else costs coins.
    for (const other of card.querySelectorAll('.btn:not(.coin)')) other.classList.add('ghost');
    box.append(el('p', null, CATCH[spot]));
    const words = spot === 'lake' && ZEZO.world ? '🎣 Cast a line' : '🎣 Go fishing';
    v3Btn(buttonRow(box), words, (button) => goFishing(plot, spot, button));
    card.append(box);
    showRefusal();
  });
}

async function goFishing(plot: Plot, spot: FishingSpot, button: HTMLButtonElement) {
  if (!verified()) return showScreen('fish');
  const isHere = placeChecker();
  button.disabled = true;
  const angler = await readAngler().catch(() => null);
  button.disabled = false;
  if (!isHere()) return;
  if (!angler) return showScreen('fish');
  const wait = Date.parse(angler.nextCast ?? '') - cityNow();
  const needsBoat = spot === 'deep' && !angler.hasBoat;
  if (!needsBoat && !(wait > 0)) return fishGo(spot);
  const text = needsBoat
    ? 'The deep sea needs a fishing boat. Get one in the $KORL gear shop, or fish from the beach.'
    : `⏳ Your rod is resting: next cast in ${Math.ceil(wait / 60_000)} min.`;
  refusal = { plot, text, needsBoat };
  showRefusal();
}

function showRefusal() {
  const box = $('ctile')?.querySelector('.cfish');
  const line = box?.querySelector('p');
  const row = box?.querySelector<HTMLElement>('.crow');
  if (!line || !row || !refusal || refusal.plot !== ZEZO.sel) return;
  line.textContent = refusal.text;
  if (!refusal.needsBoat) return;
  row.replaceChildren();
  v3Btn(row, '💎 Gear shop', () => showScreen('gear'), 'ghost');
}

import '../../../../page/look/leisure/everyday.css';
import type { PetSeen } from '../../../../records/leisure/pets.ts';
import { aiPlayers } from '../../../core/ai-players.ts';
import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { askNumber } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { askCurrency, bidsFor } from '../../money/bids.ts';

const MAX_AGE_MS = 30_000;

/** The pets on the open profile, and whether their owner can answer bids. */
let cached = { handle: '', at: 0, pets: [] as PetSeen[], answers: false };

export function showPetsOf(body: HTMLElement, handle: string) {
  if (cached.handle !== handle) cached = { handle, at: 0, pets: [], answers: false };
  if (Date.now() - cached.at > MAX_AGE_MS) void read(handle);
  const { pets, answers } = cached;
  if (!pets.length) return;
  const box = v3Box(body, '🐾 Pets');
  for (const pet of pets) {
    const row = el('div', 'cbuddy');
    const words = el('div');
    const name = el('b', null, pet.name);
    name.translate = false;
    words.append(name, el('small', null, pet.active ? 'Out for a walk' : 'Sleeps at home'));
    row.append(el('span', 'cpic', pet.icon), words);
    const isMine = handle.toLowerCase() === myKey();
    if (answers && !isMine && verified()) v3Btn(row, '💬 Offer', () => bid(pet, handle), 'ghost');
    box.append(row);
  }
}

async function read(handle: string) {
  cached.at = Date.now();
  const [pets, neighbours] = await Promise.all([
    rpc('empire_pets_of', { p_handle: handle }).catch(() => []),
    aiPlayers(),
  ]);
  if (cached.handle !== handle) return;
  const before = JSON.stringify(cached.pets);
  // AI players never sell their pets.
  Object.assign(cached, { pets, answers: !neighbours.has(handle.toLowerCase()) });
  if (JSON.stringify(pets) !== before) refreshScreen('profile');
}

async function bid({ id, name }: PetSeen, handle: string) {
  const currency = await askCurrency('pet', id, { title: `What do you offer for ${name}?` });
  if (!currency) return;
  const unit = currency === 'korl' ? '$KORL' : 'coins';
  const range = await bidsFor('pet', id, currency, { usual: currency === 'korl' ? 20_000 : 8_000 });
  if (!range) return;
  const price = await askNumber({
    title: `Your offer for ${name}`,
    text: `In ${unit}. Your offer holds for a week.`,
    ...range,
    yes: 'Send offer',
  });
  if (!price) return;
  const order = { p_kind: 'pet', p_id: id, p_currency: currency, p_price: price };
  await zezoAct('empire_offer_make', order, `💬 Offer sent to ${handle}`);
}

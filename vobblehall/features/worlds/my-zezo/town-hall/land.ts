import type { MyZezoCity } from '../../../../../records/worlds/my-zezo/city.ts';
import { once } from '../../../../core/backend.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { mcLoad } from '../loading.ts';
import { saveCity } from '../saving/saving.ts';
import { showMiddle } from '../visiting.ts';

/** The next size of the land and the score that it requires. Undefined for the largest. */
export function nextSize({ size, rules: { sizes, unlock } }: MyZezoCity) {
  const step = sizes.indexOf(size) + 1;
  const next = step ? sizes[step] : undefined;
  return next ? { size: next, need: unlock[step] ?? 0 } : undefined;
}

export function showLand(box: HTMLElement, city: MyZezoCity) {
  const { size, score } = city;
  const next = nextSize(city);
  if (next && score >= next.need) {
    v3Btn(box, `🗺️ Get more land: ${next.size}×${next.size}`, getMore);
    return;
  }
  const nextSizeText = next
    ? ` · ${next.size}×${next.size} unlocks at Zezo Score ${pts(next.need)}`
    : ': the biggest there is';
  box.append(el('p', null, `🗺️ Land ${size}×${size}${nextSizeText}`));
}

async function getMore(button: HTMLButtonElement) {
  button.disabled = true;
  try {
    // The city is reloaded below, so it has to be saved first.
    await saveCity();
    const { size } = await once('empire_mycity_expand');
    toast(`🗺️ Your land is now ${size}×${size}. Keep building!`);
    sfx('moon');
    await mcLoad();
    showMiddle();
  } catch (error) {
    refuse(error);
    button.disabled = false;
  }
}

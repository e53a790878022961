import { once } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { sfx } from '../../../core/sounds.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { isHabitualPress } from '../../../panel/double-press.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';

/** Attacks a district, and returns whether that worked. The points rise above the map. */
export async function attackDistrict(district: number, button: HTMLButtonElement) {
  // Attacks are rare, so a double click must not use two.
  if (isHabitualPress()) return false;
  button.disabled = true;
  try {
    const { pts: points, team, hold } = await once('wars_attack', { p_district: district });
    sfx('cash');
    const rising = el('b', 'cwplus', `+${pts(points)}`);
    rising.onanimationend = () => rising.remove();
    button.closest('dialog')?.append(rising);
    const parts = [
      `⚔️ +${pts(points)} points`,
      team > 0 && `(teamwork +${pts(team)})`,
      hold > 0 && `(defending +${pts(hold)})`,
    ];
    toast(parts.filter(Boolean).join(' '));
    return true;
  } catch (error) {
    refuse(error);
    button.disabled = false;
    return false;
  }
}

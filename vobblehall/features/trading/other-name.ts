import { rpc } from '../../core/backend.ts';
import { renderId } from '../../core/identity/identity-bar.ts';
import { toast } from '../../core/message.ts';
import { AUTH, device, guestName, keepName, onWho } from '../../core/player.ts';

/** Somebody who signs in with X may get a guest's name. The guest keeps the desk, and goes on here under another one. */
export async function install() {
  const before = guestName();
  if (AUTH || !before) return;
  const name = await rpc('guest_name', { p_handle: before, p_device: device() }).catch(() => null);
  if (!name || AUTH || before !== guestName()) return;
  keepName(name);
  renderId();
  onWho();
  toast(`Somebody verified with X is called ${before} now. You go on as ${name}, with all that you have.`);
}

import { rpc } from '../backend.ts';
import { toast } from '../message.ts';
import { AUTH, device, guestName, onWho, playerKnown, storeName } from '../player.ts';
import { renderId } from './identity-bar.ts';

/** Renames a guest whose name now belongs to an account on X. The guest keeps everything else. */
export function install() {
  playerKnown.after('other name of a guest', async () => {
    const before = guestName();
    if (AUTH || !before) return;
    const name = await rpc('guest_name', { p_handle: before, p_device: device() }).catch(() => null);
    if (!name || AUTH || before !== guestName()) return;
    storeName(name);
    renderId();
    onWho();
    toast(`Somebody verified with X is called ${before} now. You go on as ${name}, with all that you have.`);
  });
}

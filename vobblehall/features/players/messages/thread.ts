import { ZEZO } from '../../../map/state.ts';
import { ownEmpire } from '../../../panel/own-empire.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';

export function writeTo(handle: string) {
  ZEZO.chatWith = handle;
  showScreen('chat');
}

export function install() {
  V3P.chat = ownEmpire(whenOpened(() => import('./thread-screen.ts')));
}

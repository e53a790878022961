import { toast } from '../../core/message.ts';
import { handle } from '../../core/player.ts';
import { $ } from '../../shared/elements.ts';
import { showAndScroll } from './say-in-sight.ts';

const REQUEST = 'Sign in at the top right first.';

/** Whether the player has a name. If not, asks for one in `line` or in a message, and opens the field for it. */
export function needName(line?: HTMLElement | null) {
  if (handle()) return true;
  if (line) showAndScroll(line, REQUEST, 'dn');
  else toast(REQUEST);
  $('idbar')?.showPopover();
  $('handle')?.classList.add('bad');
  $('handle')?.focus();
  return false;
}

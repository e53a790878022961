import { toast } from '../../../../core/message.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import type { Editor } from '../editor.ts';
import { type BuilderView, otherView, type ViewPlace } from '../view.ts';
import { flatView } from './flat-view.ts';

/**
 * Adds a button that switches between 3D and the flat view, once 3D is loaded. `show` closes the current view before it
 * opens the next one.
 */
export async function offerOtherView(
  place: ViewPlace,
  editor: Editor,
  show: (next: () => BuilderView) => void,
) {
  const other = await otherView().catch(() => null);
  if (!other || !place.host.isConnected) return;
  let isFlat = true;
  const button = v3Btn(place.controls, '3D', change, 'ghost');
  name();
  // Never switches while the player is drawing.
  if (other.isFluent() && !editor.drag) change();

  function change() {
    isFlat = !isFlat;
    const flat = () => flatView(place.canvas, place.redraw);
    show(() => {
      const next = isFlat ? flat() : other?.open(place);
      if (next) return next;
      toast('3D does not work on this device.');
      button.remove();
      return flat();
    });
    name();
  }

  function name() {
    button.textContent = isFlat ? '3D' : '2D';
    button.ariaLabel = button.title = isFlat ? 'Draw in 3D' : 'Back to the flat view';
  }
}

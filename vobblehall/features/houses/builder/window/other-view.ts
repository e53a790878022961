import { toast } from '../../../../core/message.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import type { Editor } from '../editor.ts';
import { type BuilderView, otherView, type ViewPlace } from '../view.ts';
import { flatView } from './flat-view.ts';

/**
 * Lets players draw in 3D once that has come, and go back to the flat drawing for as long as the window is open. `show`
 * lets go of the view before, then takes the next one.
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
  // Nothing changes under the finger of somebody who draws by now.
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

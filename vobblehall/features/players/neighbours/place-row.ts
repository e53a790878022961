import { el } from '../../../shared/elements.ts';

interface PlaceInfo {
  icon: string;
  name: string;
  line: string;
  /** The label of the button. A press on the row does the same. */
  button: string;
}

export function placeRow({ icon, name, line, button }: PlaceInfo, go: () => unknown) {
  const row = el('button');
  row.type = 'button';
  row.append(
    el('span', 'qi', icon),
    el('b', null, name),
    el('small', null, line),
    el('i', 'btn sm ghost', button),
  );
  row.onclick = () => void go();
  return row;
}

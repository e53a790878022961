import { el } from '../../../shared/elements.ts';

interface PlaceInfo {
  icon: string;
  name: string;
  line: string;
  /** The label of the button. A press on the row does the same. */
  way: string;
}

export function placeRow({ icon, name, line, way }: PlaceInfo, go: () => unknown) {
  const row = el('button');
  row.type = 'button';
  row.append(
    el('span', 'qi', icon),
    el('b', null, name),
    el('small', null, line),
    el('i', 'btn sm ghost', way),
  );
  row.onclick = () => void go();
  return row;
}

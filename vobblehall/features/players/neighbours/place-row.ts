import { el } from '../../../shared/elements.ts';

interface Place {
  icon: string;
  name: string;
  line: string;
  /** What looks like its button: the whole row is one. */
  way: string;
}

/** A place where players meet, in a list of them. */
export function placeRow({ icon, name, line, way }: Place, go: () => unknown) {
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

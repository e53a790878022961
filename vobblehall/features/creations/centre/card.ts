import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { crCatName } from './names.ts';

export interface CardAction {
  text: string;
  press(button: HTMLButtonElement): unknown;
  isQuiet?: boolean;
  /** What it does, where a sign has to say it. */
  title?: string;
}

/** A work with its picture, and what can be done with it. */
export function crCard(work: CreationRecord, actions: CardAction[]) {
  const card = el('article', 'work');
  const picture = el('div', 'wkpic');
  const image = el('img');
  Object.assign(image, { src: work.thumb, alt: work.name, loading: 'lazy' });
  image.classList.toggle('pixels', work.kind === 'art' && !work.data.draw);
  picture.append(image);
  const name = el('b', null, work.name);
  name.translate = false;
  const row = el('div', 'crow');
  for (const { text, press, isQuiet, title } of actions) {
    const button = v3Btn(row, text, press, isQuiet ? 'ghost' : '');
    if (title) Object.assign(button, { title, ariaLabel: title });
  }
  card.append(picture, name, el('small', null, `${crCatName(work)} · draft`), row);
  return card;
}

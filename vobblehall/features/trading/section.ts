import { enableTab } from '../../core/page/tabs.ts';
import { $, el } from '../../shared/elements.ts';

/** Adds a game's section, with a link and a description in the drawer. */
export function openSection(id: string, name: string, icon: string, about: string) {
  const link = el('a');
  link.href = `#${id}`;
  const picture = el('i', 'gi');
  picture.innerHTML = icon;
  const words = el('span', null, name);
  words.append(el('small', null, about));
  link.append(picture, words);
  games().append(link);
  enableTab(id);
}

/** The drawer's group for trading games, before the one for competitions. */
function games() {
  const existing = $('sidegames');
  if (existing) return existing;
  const group = el('div');
  group.id = 'sidegames';
  group.append(el('h3', null, 'Trading games'));
  const [, compete] = document.querySelectorAll('#side > h3');
  compete?.before(group);
  return group;
}

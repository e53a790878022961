import { wake } from '../../core/page/tabs.ts';
import { el } from '../../shared/elements.ts';

/** Opens the section of a game, with a link in the drawer behind those that are there. */
export function openSection(id: string, name: string, icon: string) {
  const link = el('a');
  link.href = `#${id}`;
  const picture = el('i', 'gi');
  picture.innerHTML = icon;
  link.append(picture, name);
  const [, nextGroup] = document.querySelectorAll('#side > h3');
  nextGroup?.before(link);
  wake(id);
}

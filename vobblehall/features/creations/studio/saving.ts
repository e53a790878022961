import { toast } from '../../../core/message.ts';
import { saveDraft } from '../kit/saving.ts';
import type { MakerWindow } from '../kit/window.ts';
import { pictureFor } from './saved-picture.ts';
import { asWork, type ModelWork, nameFrom } from './work.ts';

export async function saveRender(
  maker: MakerWindow,
  latest: () => ModelWork,
  button: HTMLButtonElement,
): Promise<unknown> {
  const making = latest();
  const work = asWork(making);
  if (!work) return toast('Your model is empty. Describe your idea and press Render it.');
  const text = button.textContent;
  Object.assign(button, { disabled: true, textContent: '✨ Rendering…' });
  const picture = await pictureFor(making).catch(() => null);
  Object.assign(button, { disabled: false, textContent: text });
  // The player has changed the model in the meantime.
  if (latest() !== making) return saveRender(maker, latest, button);
  if (!picture) return toast('The picture could not be made. Please try again.');
  const name = making.name.trim();
  if (maker.draft && name) maker.draft = { ...maker.draft, name };
  const named = { name, proposed: nameFrom(making) };
  const saving = { kind: 'nft' as const, data: work, picture, about: work.desc || null, ...named };
  if (await saveDraft(maker, saving, button)) maker.close();
}

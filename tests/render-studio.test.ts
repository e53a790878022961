import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { openCentre, press, pressExactly, waitForText } from './player.ts';

const game = openGame();
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

test('a prompt creates a bear, which is painted by touch, saved, edited and restored', async () => {
  const anna = await game.visit('/', { as: '@Anna', ...phone });
  const studio = anna.getByRole('dialog', { name: '3D Render Studio' });
  const model = studio.getByLabel('Your model');
  const save = studio.getByRole('button', { name: 'Save in My creations' });
  await openCentre(anna);
  await press(anna, '3D Render Studio');

  await press(anna, 'Render it');
  await waitForText(anna, 'Describe your idea first');
  await save.click();
  await waitForText(anna, 'Your model is empty');
  await studio.getByLabel('Describe your idea').fill('a pink bear from bears.com');
  await press(anna, 'Render it');
  await studio.getByRole('button', { name: 'Another version' }).waitFor();
  await pressExactly(anna, 'Paint');
  await pressExactly(anna, 'Colour 6');
  await model.tap();

  await save.click();
  await anna.getByRole('textbox', { name: 'Choose another name' }).fill('Pink bear');
  await pressExactly(anna, 'Save');
  await anna.getByRole('textbox', { name: 'Change the description' }).fill('a pink bear');
  const sent = anna.waitForRequest(/empire_cr_save/);
  await pressExactly(anna, 'Save');
  const { p_name, p_data, p_thumb } = (await sent).postDataJSON();
  expect(p_name).toBe('Pink bear');
  expect(p_data.desc).toBe('a pink bear');
  expect(p_data.vox.p).toContainEqual(['#ff5fa2', 'matte']);
  expect(p_data.vox.p).toContainEqual(['#3a6df0', 'matte']);
  expect(p_thumb).toMatch(/^data:image\/webp/);

  await press(anna, 'Edit');
  await save.waitFor();
  for (const kind of ['Building', 'Object']) await pressExactly(anna, kind);
  await press(anna, 'Another version');
  await press(anna, 'Undo');
  const request = anna.waitForRequest(/empire_cr_save/);
  await save.click();
  expect((await request).postDataJSON().p_data).toEqual(p_data);
});

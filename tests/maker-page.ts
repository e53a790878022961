import type { CreationRecord } from '../records/creations/creation.ts';
import { part } from '../vobblehall/core/parts.ts';
import { storeSignIn } from '../vobblehall/core/player.ts';
import { bcOpen } from '../vobblehall/features/creations/centre/window.ts';
import { crField, crSaveBtn } from '../vobblehall/features/creations/kit/controls.ts';
import type { Maker } from '../vobblehall/features/creations/kit/maker.ts';
import { crSaveNft } from '../vobblehall/features/creations/kit/saving.ts';
import { crModal } from '../vobblehall/features/creations/kit/window.ts';
import { MAKERS } from '../vobblehall/features/creations/makers/makers.ts';

const teapots: Maker = {
  key: 'teapot',
  icon: '🫖',
  title: 'Teapots',
  line: 'For six cups',
  place: 1,
  reopens: ({ data }) => data.cat === 'teapot',
  nameOf: () => 'Teapot',
  file: part(async () => ({ open })),
};

function open(draft: CreationRecord | null) {
  const maker = crModal('Teapots');
  let colour = String(draft?.data.colour ?? '');
  const field = crField(maker.side, 'Colour', colour, '', (text) => {
    colour = text;
    maker.changed();
  });
  if (draft)
    crField(maker.side, 'Name', draft.name, '', (name) => {
      maker.draft = { id: draft.id, name };
      maker.changed();
    });
  const picture = document.createElement('canvas');
  maker.wrap.append(picture);
  crSaveBtn(maker.side, null, (button) =>
    crSaveNft(maker, 'teapot', picture, { colour }, `${colour} teapot`, null, button),
  );
  const show = async (text: string) => {
    // Loading takes a moment, as with pictures.
    await document.fonts.ready;
    await new Promise((done) => setTimeout(done, 50));
    field.value = colour = text;
  };
  maker.guard({ maker: 'teapot', draft, read: () => colour, show });
}

document.body.replaceChildren();
document.body.insertAdjacentHTML(
  'beforeend',
  `<style>#toast { pointer-events: none } #toast button { pointer-events: auto }</style>
  <div id="toast" popover="manual"><span id="toasttxt"></span></div>`,
);
storeSignIn({
  at: 'anna',
  rt: '',
  exp: Date.now() + 3_600_000,
  handle: '@anna',
  kind: 'email',
  avatar: null,
});
MAKERS.unshift(teapots);
Object.assign(window, { bcOpen });

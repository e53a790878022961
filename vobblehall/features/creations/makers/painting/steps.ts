import { el } from '../../../../shared/elements.ts';

/** Adds undo and redo beside the save button, within reach of the thumb. */
export function stepButtons(save: HTMLElement, { undo, redo }: { undo(): void; redo(): void }) {
  const buttons = [
    ['↶', 'Undo', undo],
    ['↷', 'Redo', redo],
  ] as const;
  save.before(
    ...buttons.map(([icon, name, press]) => {
      const button = el('button', 'btn sm ghost cstep', `${icon} `);
      button.type = 'button';
      button.title = name;
      button.append(el('span', null, name));
      button.onclick = press;
      return button;
    }),
  );
}

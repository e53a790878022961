import type { Tool } from './tool-row.ts';

interface Shortcuts {
  tools: readonly Tool[];
  choose(tool: string): void;
  undo(): void;
  redo(): void;
}

/** Keyboard shortcuts that work in the whole window, except in text fields. */
export function followShortcuts(window: HTMLElement, { tools, choose, undo, redo }: Shortcuts) {
  window.addEventListener('keydown', (event) => {
    if ((event.target as HTMLElement).matches('textarea, input:not([type=range], [type=color])')) return;
    const key = event.key.toLowerCase();
    const act = event.ctrlKey || event.metaKey ? stepFor(key, event.shiftKey) : choiceFor(key);
    if (!act || event.altKey) return;
    event.preventDefault();
    act();
  });

  function stepFor(key: string, isBack: boolean) {
    if (key === 'y' || (key === 'z' && isBack)) return redo;
    return key === 'z' ? undo : undefined;
  }

  function choiceFor(key: string) {
    const tool = tools.find((each) => each.key.toLowerCase() === key);
    return tool && (() => choose(tool.value));
  }
}

/** Milliseconds. */
const DELAY_MS = 250;

/** Calls `answer` when the player pauses typing. */
export function debounce(input: HTMLInputElement, answer: () => void) {
  let timer = 0;
  input.oninput = () => {
    clearTimeout(timer);
    timer = window.setTimeout(answer, DELAY_MS);
  };
}

/** In milliseconds. */
const PAUSE = 250;

/** Answers what is typed once the fingers rest. */
export function debounce(input: HTMLInputElement, answer: () => void) {
  let timer = 0;
  input.oninput = () => {
    clearTimeout(timer);
    timer = window.setTimeout(answer, PAUSE);
  };
}

import { type RefObject, useEffect, useState } from 'react';

interface HeardHeadingProps {
  /** Where the pages are shown. */
  readonly area: RefObject<HTMLElement | null>;
}

interface Heading {
  readonly text: string;
  readonly lang: string | undefined;
}

/** A page comes in several steps, and headings are translated after them. */
const SETTLED_MS = 300;
/** Afterwards nobody should come across it a second time. */
const TOLD_MS = 1000;

/** Tells people who hear the application the heading of a page that has opened, once. */
export function HeardHeading({ area }: HeardHeadingProps) {
  const [heading, setHeading] = useState<Heading | null>(null);
  useEffect(() => {
    const pages = area.current;
    if (!pages) return;
    let last: { readonly element: Element; readonly text: string } | null = null;
    function look(pages: Element) {
      timer = undefined;
      const element = pages.querySelector('h1');
      const text = element?.textContent.trim();
      if (!element || !text || (element === last?.element && text === last.text)) return;
      // The first page opens with the window, which has its own title.
      if (last) setHeading({ text, lang: element.querySelector<HTMLElement>('[lang]')?.lang });
      last = { element, text };
    }
    let timer: number | undefined = window.setTimeout(look, SETTLED_MS, pages);
    const observer = new MutationObserver(() => {
      timer ??= window.setTimeout(look, SETTLED_MS, pages);
    });
    observer.observe(pages, { subtree: true, childList: true, characterData: true });
    return () => {
      observer.disconnect();
      clearTimeout(timer);
    };
  }, [area]);
  useEffect(() => {
    if (!heading) return;
    const timer = setTimeout(setHeading, TOLD_MS, null);
    return () => clearTimeout(timer);
  }, [heading]);
  return (
    <p role="status" lang={heading?.lang} data-no-i18n="" className="read-out">
      {heading?.text}
    </p>
  );
}

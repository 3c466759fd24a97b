/** For a mouse press: the focus stays where the learner types. */
export function preventButtonFocus(event: Pick<Event, 'target' | 'preventDefault'>): void {
  if ((event.target as Partial<Element> | null)?.closest?.('button')) event.preventDefault();
}

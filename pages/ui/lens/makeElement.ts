import { type IconName, iconSvg } from '../kit';

type Attributes = Readonly<Record<string, string | boolean | undefined>>;
type Child = Node | string | false | null | undefined;

export type MakeElement = <Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  attributes: Attributes,
  ...children: readonly Child[]
) => HTMLElementTagNameMap[Tag];

/** Makes elements of a document, with attributes (`true` for an empty one) and what they hold. */
export const elementsOf =
  (document: Document): MakeElement =>
  (tag, attributes = {}, ...children) => {
    const element = document.createElement(tag);
    for (const [name, value] of Object.entries(attributes)) {
      if (value !== undefined && value !== false) {
        element.setAttribute(name, value === true ? '' : value);
      }
    }
    for (const child of children) if (child) element.append(child);
    return element;
  };

/** A button that shows only a picture. */
export function iconButton(
  make: MakeElement,
  icon: IconName,
  label: string,
  attributes: Attributes,
): HTMLButtonElement {
  const button = make('button', {
    type: 'button',
    title: label,
    'aria-label': label,
    ...attributes,
  });
  button.innerHTML = iconSvg(icon);
  return button;
}

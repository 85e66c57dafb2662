import {
  ComponentDataSourceType,
  ComponentType,
  type Component,
  type FeedbackReason,
  type PageImage,
} from './model/Component';
import type {Page} from './model/Page';
import {oneOf} from './parsers';

export enum FeedbackType {
  None = 'None',
  Message = 'Message',
  Reasons = 'Reasons',
}

export type FeedbackDefinition =
  | {type: FeedbackType.None}
  | {type: FeedbackType.Message; message: string}
  | {type: FeedbackType.Reasons; reasons: FeedbackReason[]};

/** What is shown before the login. */
export interface WelcomePageDefinition {
  type?: ComponentDataSourceType.WelcomePage;
  header: string;
  /** Only of the older form. */
  description?: string;
  richTextDescription?: string | undefined;
  images: PageImage[];
  showSignUpSignInButton: boolean;
  link?: string | undefined;
}

export const findComponentByType = (page: Page, type: ComponentType): Component | undefined =>
  page.componentGroup.find(({title}) => title)?.components.find(component => component.type === type);

const readText = (textBox: Component | undefined): string | undefined =>
  textBox?.dataSource.type === ComponentDataSourceType.Content ? textBox.dataSource.data : undefined;

export const findTextBoxMessage = (page: Page): string =>
  readText(findComponentByType(page, ComponentType.TextBox)) ?? '';

export const parseTextPageResponse = (page: Page): string | null => findTextBoxMessage(page) || null;

export function parseFeedbackPageResponse(page: Page): FeedbackDefinition {
  const source = findComponentByType(page, ComponentType.FeedbackPage)?.dataSource;
  if (source?.type === ComponentDataSourceType.FeedbackPage && source.feedbackReasons.length) {
    return {type: FeedbackType.Reasons, reasons: source.feedbackReasons};
  }
  const message = findTextBoxMessage(page);
  return message ? {type: FeedbackType.Message, message} : {type: FeedbackType.None};
}

function findInFirstGroup(page: Page, type: ComponentType): Component | undefined {
  return page.componentGroup[0]?.components.find(component => component.type === type);
}

function readWelcomePage(page: Page): WelcomePageDefinition | undefined {
  const source = findInFirstGroup(page, ComponentType.WelcomePage)?.dataSource;
  return source?.type === ComponentDataSourceType.WelcomePage ? source : undefined;
}

function readLegacyWelcomePage(page: Page): WelcomePageDefinition | undefined {
  const source = findInFirstGroup(page, ComponentType.LegacyWelcomePage)?.dataSource;
  if (source?.type !== ComponentDataSourceType.LegacyWelcomePage) return undefined;
  const {header, description, images, showSignUpSignInButton, link} = source;
  const richTextDescription = readText(findInFirstGroup(page, ComponentType.TextBox));
  return {header, description, richTextDescription, images, showSignUpSignInButton, link};
}

export const parseWelcomePage = oneOf<Page, WelcomePageDefinition>(readWelcomePage, readLegacyWelcomePage);

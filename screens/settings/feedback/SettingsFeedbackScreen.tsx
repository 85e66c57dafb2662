/*
 * Chooses the feedback page by the type of a feedback definition. A definition handed over by
 * navigation is used straight away; otherwise one is fetched, with an indicator while it loads and
 * a retry if that fails.
 */
import {useTranslation} from 'react-i18next';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {PageFailure} from '@/components/pages/PageFailure';
import {CoveringIndicator} from '@/components/payments/shared/CoveringIndicator';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {useRouteParams} from '@/foundation/hooks';
import {FeedbackType, type FeedbackDefinition} from '@/mw/cms/pageReaders';
import {mw} from '@/mw/mw';
import {useSettingsRouteProps} from '../navigation';
import {SettingsFeedbackMessage} from './SettingsFeedbackMessage';
import {SettingsFeedbackNone} from './SettingsFeedbackNone';
import {SettingsFeedbackReasonsGrosso} from './SettingsFeedbackReasonsGrosso';

type Params = {definition: FeedbackDefinition};

export default function SettingsFeedbackScreen() {
  const {t} = useTranslation();
  const {params} = useSettingsRouteProps<Params>();
  // Hooks have to run on each render, so both sources are read before one is picked.
  const routeParams = useRouteParams<Params>();
  const given = params?.definition ?? routeParams.definition;
  // Disabled when navigation has brought a definition, which then needs no request.
  const {data, isLoading, error, reload} = useScreenData(() => mw.cms.getFeedbackDefinition(), undefined, {
    enabled: !given,
  });

  const definition = given ?? data;
  // Covers loading as well as failure. Past this point the definition is set, and the `type`
  // checks narrow it to the variant that has `message` or `reasons`.
  if (!definition) {
    return (
      <SettingsDetails title={t('settings.feedback')} testID="screen_settings_feedback">
        <CoveringIndicator visible={isLoading} />
        {error && <PageFailure onRetry={() => void reload()} />}
      </SettingsDetails>
    );
  }
  if (definition.type === FeedbackType.Message)
    return <SettingsFeedbackMessage message={definition.message} />;
  if (definition.type === FeedbackType.Reasons)
    return <SettingsFeedbackReasonsGrosso reasons={definition.reasons} />;
  // Catches the remaining types, so a new one shows this notice until it gets a branch above.
  return <SettingsFeedbackNone />;
}

import {useTranslation} from 'react-i18next';
import {CoveringIndicator} from '@/components/payments/shared/CoveringIndicator';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {useRouteParams} from '@/foundation/hooks';
import {useAsyncRequest} from '@/foundation/hooks/useAsyncRequest';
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
  const routeParams = useRouteParams<Params>();
  const given = params?.definition ?? routeParams.definition;
  const {data, isLoading} = useAsyncRequest(() => mw.cms.getFeedbackDefinition(), [], {enabled: !given});

  const definition = given ?? data;
  if (!definition) {
    return (
      <SettingsDetails title={t('settings.feedback')} testID="screen_settings_feedback">
        <CoveringIndicator visible={isLoading} />
      </SettingsDetails>
    );
  }
  if (definition.type === FeedbackType.Message)
    return <SettingsFeedbackMessage message={definition.message} />;
  if (definition.type === FeedbackType.Reasons)
    return <SettingsFeedbackReasonsGrosso reasons={definition.reasons} />;
  return <SettingsFeedbackNone />;
}

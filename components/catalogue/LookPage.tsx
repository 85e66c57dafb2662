import {ScrollView, View} from 'react-native';
import {Icon, IconType} from '@/components/icons';
import {Separator} from '@/components/images';
import {useStyles} from '@/components/styling';
import {TextType, ZelvoText} from '@/components/text';
import {useDirection} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {ColorGroups} from './ColorGroups';
import {lookStyles} from './lookStyles';
import {samples} from './samples';
import {Section} from './Section';
import {Stage} from './Stage';

function TextTypes({text}: {text: string}) {
  const styles = useStyles(lookStyles);
  const rows = Object.entries(TextType).map(([name, textType]) => (
    <View key={name}>
      <Separator horizontal style={styles.separator} />
      <View style={styles.sample}>
        <ZelvoText numberOfLines={1} textType={TextType.CalloutSmall} style={styles.sampleName}>
          {name}
        </ZelvoText>
        <ZelvoText numberOfLines={1} textType={textType} style={styles.sampleText}>
          {text}
        </ZelvoText>
      </View>
    </View>
  ));
  return <View>{rows}</View>;
}

function Icons() {
  const styles = useStyles(lookStyles);
  return (
    <View style={styles.wrapped}>
      {Object.entries(IconType).map(([name, type]) => (
        <View key={name} style={styles.iconCell}>
          <Icon type={type} size={dimensions.icon.medium} />
          <ZelvoText numberOfLines={1} textType={TextType.CalloutSmallRegular} style={styles.iconName}>
            {name}
          </ZelvoText>
        </View>
      ))}
    </View>
  );
}

/** The whole look on one page, in the direction and the class of the screen that shows it. */
export function LookPage() {
  const styles = useStyles(lookStyles);
  const texts = samples[useDirection()];
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <Stage texts={texts} />
      <Section title="Icons">
        <Icons />
      </Section>
      <Section title="Text types">
        <TextTypes text={texts.title} />
      </Section>
      <Section title="Colours">
        <ColorGroups />
      </Section>
    </ScrollView>
  );
}
